namespace Mochuan.Online;

/// <summary>How far a player of the older lobby has come towards a game.</summary>
public enum PLAYER_STATUS
{
    NotLoginQSDK = -2,
    LoginQSDK,
    E_PS_RECYCLED,
    E_PS_INIT,
    E_PS_IDLE,
    E_PS_INGAME,
    E_PS_SITDOWN,
    E_PS_READY,
    E_PS_VIEWSEAT,
    E_PS_SITDOWN_VIEW,
}
