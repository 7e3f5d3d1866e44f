import "./SimpleFriendWindow.ts";
