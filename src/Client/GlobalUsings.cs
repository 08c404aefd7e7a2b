global using Mochuan.Runtime;
global using Mochuan.Client.App;
