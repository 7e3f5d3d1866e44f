/**
 * The arithmetic of the config tables: numbers (also 1.5e-7), names, parentheses, a sign, and the operators + - * / % ^.
 * A name is a word such as LV, or anything in brackets such as [S@FP_HP]. A text is compiled once, into a list of steps
 * over a stack of numbers, so that a battle can evaluate it thousands of times a second without allocating.
 */
export class Formula {
  private static readonly compiled = new Map<string, Formula>();

  /** Throws a SyntaxError when the text is no formula. */
  static of(text: string): Formula {
    let formula = Formula.compiled.get(text);
    if (!formula) {
      formula = new Formula(text);
      Formula.compiled.set(text, formula);
    }
    return formula;
  }

  /** The names in the text, each once, in the order in which `evaluate` wants their values. */
  readonly names: readonly string[];
  private readonly steps: Uint8Array;
  /** What a step needs beside its kind: the number itself, or the position of the name. */
  private readonly operands: Float64Array;

  private constructor(readonly text: string) {
    const program = new Compiler(text).run();
    this.names = program.names;
    this.steps = Uint8Array.from(program.steps);
    this.operands = Float64Array.from(program.operands);
    if (program.depth > stack.length) stack = new Float64Array(program.depth * 2);
  }

  evaluate(values: ArrayLike<number> = NO_VALUES): number {
    const { steps, operands } = this;
    let top = -1;
    for (let i = 0; i < steps.length; i++) {
      const step = steps[i]!;
      if (step === Step.constant) stack[++top] = operands[i]!;
      else if (step === Step.name) stack[++top] = values[operands[i]!]!;
      else if (step === Step.negate) stack[top] = -stack[top]!;
      else {
        const right = stack[top--]!;
        const left = stack[top]!;
        stack[top] = apply(step, left, right);
      }
    }
    return stack[0]!;
  }
}

const NO_VALUES: readonly number[] = [];
let stack = new Float64Array(32);

enum Step {
  constant,
  name,
  negate,
  add,
  subtract,
  multiply,
  divide,
  remainder,
  power,
}

function apply(step: Step, left: number, right: number): number {
  switch (step) {
    case Step.add:
      return left + right;
    case Step.subtract:
      return left - right;
    case Step.multiply:
      return left * right;
    case Step.divide:
      return left / right;
    case Step.remainder:
      return left % right;
    default:
      return left ** right;
  }
}

const SUMS = new Map([
  ["+", Step.add],
  ["-", Step.subtract],
]);
const PRODUCTS = new Map([
  ["*", Step.multiply],
  ["/", Step.divide],
  ["%", Step.remainder],
]);
const TOKEN = /\s*(?:((?:\d+\.?\d*|\.\d+)(?:[eE][+-]?\d+)?)|(\[[^\]]*\]|[A-Za-z_]\w*)|([-+*/%^()]))/y;

/** Reads the text from left to right, one method for each strength of binding. */
class Compiler {
  readonly steps: Step[] = [];
  readonly operands: number[] = [];
  readonly names: string[] = [];
  depth = 0;
  private height = 0;
  private position = 0;
  private token = "";
  private kind: "number" | "name" | "sign" | "end" = "end";

  constructor(private readonly text: string) {}

  run(): this {
    this.read();
    this.sum();
    if (this.kind !== "end") this.fail();
    return this;
  }

  private sum(): void {
    this.product();
    for (let step = SUMS.get(this.token); step !== undefined; step = SUMS.get(this.token)) {
      this.read();
      this.product();
      this.emit(step);
    }
  }

  private product(): void {
    this.signed();
    for (let step = PRODUCTS.get(this.token); step !== undefined; step = PRODUCTS.get(this.token)) {
      this.read();
      this.signed();
      this.emit(step);
    }
  }

  private signed(): void {
    const sign = this.token;
    if (sign !== "-" && sign !== "+") {
      this.power();
      return;
    }
    this.read();
    this.signed();
    if (sign === "-") this.emit(Step.negate);
  }

  private power(): void {
    this.value();
    if (this.token !== "^") return;
    this.read();
    this.signed();
    this.emit(Step.power);
  }

  private value(): void {
    if (this.kind === "number") this.emit(Step.constant, Number(this.token));
    else if (this.kind === "name") this.emit(Step.name, this.nameIndex(this.token));
    else {
      this.expect("(");
      this.read();
      this.sum();
      this.expect(")");
    }
    this.read();
  }

  private nameIndex(name: string): number {
    const index = this.names.indexOf(name);
    return index >= 0 ? index : this.names.push(name) - 1;
  }

  private emit(step: Step, operand = 0): void {
    this.steps.push(step);
    this.operands.push(operand);
    if (step === Step.constant || step === Step.name) this.height++;
    else if (step !== Step.negate) this.height--;
    this.depth = Math.max(this.depth, this.height);
  }

  private read(): void {
    TOKEN.lastIndex = this.position;
    const match = TOKEN.exec(this.text);
    this.token = match?.[1] ?? match?.[2] ?? match?.[3] ?? "";
    this.kind = match?.[1] ? "number" : match?.[2] ? "name" : match ? "sign" : "end";
    if (match) this.position = TOKEN.lastIndex;
    else if (this.text.slice(this.position).trim() !== "") this.fail();
  }

  private expect(token: string): void {
    if (this.token !== token) this.fail();
  }

  private fail(): never {
    throw new SyntaxError(`the formula "${this.text}" breaks off before "${this.text.slice(this.position)}"`);
  }
}
