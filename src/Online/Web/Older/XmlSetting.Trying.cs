namespace Mochuan.Online.Web;

/// <summary>How tried moves are confirmed.</summary>
public sealed partial class XmlSetting
{
    public bool IsTryingPutStoneNoneConfirmEnabled => !m_PutStoneConfirmTry;

    public bool IsTryingPutStoneBottomConfirmEnabled => m_PutStoneConfirmTry && m_putStoneSwitch == 3;

    public bool IsTryingPutStoneFollowStoneConfirmEnabled => m_PutStoneConfirmTry && m_putStoneSwitch == 0;
}
