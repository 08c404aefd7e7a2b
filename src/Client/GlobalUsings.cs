global using Mochuan.Client.Model;
global using Mochuan.Runtime;
global using Mochuan.Client.App;
global using Mochuan.Client.Ui;
global using Mochuan.Client.Ui.Board;
global using Mochuan.Client.Util;
global using Mochuan.Client.Web;
global using Mochuan.Client.Net;
