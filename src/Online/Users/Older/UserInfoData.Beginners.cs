namespace Mochuan.Online;

/// <summary>What beginners are spared.</summary>
public sealed partial class UserInfoData
{
    public bool IsUnlock19RoundGame() => !IsNewPlayer() || Self.totalwin > 0;

    /// <summary>A beginner with few games who loses most of them.</summary>
    public bool IsLowLevelPlayer() =>
        Self.dan < Settings.Grade_Low && Games > 0 && Games <= Settings.TotalGameNum_NewPlayer
        && Self.totalwin * 100 <= Settings.WinRate_NewPlayer * Games;

    public bool IsNewPlayer() =>
        UtilityTools.GetUtcTimeStamp() - Self.registertime < Settings.NewPlayerRegisterTime && Self.dan < Settings.Grade_Low;

    public bool IsShowJinNang() => Self.dan < Settings.Grade_ShowJinNang;
}
