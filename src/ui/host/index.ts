/** The phone host's way into the game. */
import { letHostCall } from "#model/host/phone-host";
import { NativeDelegate } from "./native-delegate";
import { SdkAnswers } from "./sdk-answers";
import { VeshkaAnswers } from "./veshka-answers";

letHostCall("GameSdk", SdkAnswers);
letHostCall("NativeDelegate", NativeDelegate);
letHostCall("VeshkaManager", VeshkaAnswers);
