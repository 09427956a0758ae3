import "./popups";
