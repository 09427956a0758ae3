/** A pop-up that stood before the tower has gone: its screen looks what is due next. */
export const TOWER_POP_UP_CLOSED = "a pop-up of the tower has closed";
