/** Every file that answers messages or services. Loading one registers its handlers. */
import "./chat";
import "./composing";
import "./deeds";
import "./equipment";
import "./filled";
import "./item";
import "./lineup";
import "./login";
import "./login-service";
import "./payment";
import "./role";
import "./rotating-shop";
import "./sell";
import "./shop";
import "./tank";
import "./treasure";
import "./version";
