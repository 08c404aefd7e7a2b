namespace Mochuan.Client.Ui.Dialogs;

/// <summary>What a product's window was opened for; two of the kinds are change cards.</summary>
public enum ProductDetailsOpenType
{
    RMBGo = 0,
    NormalGo = 1,
    OpenVipGo = 2,
    VIPGo = 3,
    UseGo = 4,
    ChessGo = 5,
    FlyCutGo = 6,
}
