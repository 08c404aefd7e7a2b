namespace Mochuan.Online.Web;

/// <summary>Which hints of the older screens the user has seen or refused.</summary>
public sealed partial class XmlSetting
{
    public static XmlSetting GetInstance() => Inst;

    public int LoginUin { get => Number("loginUin", 0) is >= 0 and <= 3 and var uin ? uin : 0; set => Set("loginUin", value); }

    public bool OrLenTJRefuse { get => Switch("OrLenTJRefuse", false); set => Set("OrLenTJRefuse", value); }

    public bool m_IsShowPopupListPrompt { get => Switch("IsShowPopupListPrompt", true); set => Set("IsShowPopupListPrompt", value); }

    public bool RefuseGuessTip { get => Switch("refuseGuessTip", false); set => Set("refuseGuessTip", value); }

    public bool RefuseLiveSendChange { get => Switch("LiveSendChangerefuse", false); set => Set("LiveSendChangerefuse", value); }

    public void SaveOpenJingjiePoint() => Set("JingjieTime", TicksNow);

    public void SaveYiziShow() => Set("YiziShowTip", true);
}
