namespace Mochuan.Client.Ui;

/// <summary>Something that a phone lets the client use only when the player agrees.</summary>
/// <param name="Code">By this the host's decision is known.</param>
/// <param name="Reason">Shown while the host asks.</param>
/// <param name="Need">The title of the alert after a refusal.</param>
public sealed record Permission(int Code, string Reason, string Need, Func<int> State, Action<int> Request)
{
    /// <summary>The reason for the question shows before it, and stays until the host has the answer.</summary>
    const double SecondsBeforeAsking = 0.1, SecondsToDecide = 60;

    public static readonly Permission Camera = new(
        1123, "为提供拍照分析盘面功能，向您申请相机权限", "拍照数子功能需要使用摄像头",
        NativeUtilsWrapper.CheckCameraPremission, NativeUtilsWrapper.GetCameraPremissionGrant);

    public static readonly Permission Storage = new(
        1132, "为提供从相册获取棋盘图片分析功能，我们向您申请存储权限", "拍照数子功能需要使用存储权限",
        NativeUtilsWrapper.CheckExternalStoragePremission, NativeUtilsWrapper.GetExternalStoragePremission);

    public bool IsGranted => State() == NativeUtilsWrapper.Granted;

    /// <summary>False when the player has been asked before.</summary>
    public bool AskIfNew()
    {
        if (State() != NativeUtilsWrapper.NeverAsked)
            return false;
        Tips.Show(StrUtil.GetStr(Reason), countdownTime: SecondsToDecide, position: TipsPositionEnum.Top);
        World.Current.Root.Delay(SecondsBeforeAsking, () => Request(Code));
        return true;
    }

    /// <summary>The host's decision is the request's code and the result, joined by ^.</summary>
    public bool IsDecidedBy(object[] data) => data is [string decision] && decision.StartsWith($"{Code}^", StringComparison.Ordinal);

    public void OfferSettings() => NewAlert.Confirm(
        StrUtil.GetStr("如点击去设置无法跳转，\n请您前往系统设置更改应用权限"),
        NativeUtilsWrapper.ShowAppPrivicySettingPanel,
        OkBtnText: StrUtil.GetStr("去设置"),
        title: StrUtil.GetStr(Need));
}
