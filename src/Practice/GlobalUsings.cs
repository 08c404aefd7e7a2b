global using Mochuan.Client.Net;
global using Mochuan.Runtime;
