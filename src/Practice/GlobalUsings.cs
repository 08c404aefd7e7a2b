global using Mochuan.Client.Model;
global using Mochuan.Client.Net;
global using Mochuan.Client.Util;
global using Mochuan.Practice.Accounts;
global using Mochuan.Practice.Analysis;
global using Mochuan.Practice.Engine;
global using Mochuan.Practice.FlyCutter;
global using Mochuan.Practice.Game;
global using Mochuan.Practice.Gateway;
global using Mochuan.Practice.Live;
global using Mochuan.Practice.Matching;
global using Mochuan.Practice.Money;
global using Mochuan.Practice.Storage;
global using Mochuan.Practice.Web;
global using Mochuan.Runtime;

// Where the game model and the messages have a name in common: rules are those of the messages, boards and stones the model's.
global using BoardSize = Mochuan.Client.Model.BoardSize;
global using ChessRule = Mochuan.Client.Model.ChessRule;
global using GameRule = proto.game.GameRule;
global using InviteType = proto.game.InviteType;
global using Servers = Mochuan.Client.Net.ServerType;
global using SetPiece = Mochuan.Client.Model.SetPiece;
global using StoneColor = Mochuan.Client.Model.StoneColor;
