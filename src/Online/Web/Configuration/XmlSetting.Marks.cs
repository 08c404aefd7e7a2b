namespace Mochuan.Online.Web;

/// <summary>What other versions of the client read from the same file.</summary>
public sealed partial class XmlSetting
{
    public bool m_IsClickedPaizhaoShuzi { get => Switch("IsClickedPaizhaoShuzi", false); set => Set("IsClickedPaizhaoShuzi", value); }

    /// <summary>The kind of photo recognition chosen last, untranslated.</summary>
    public string m_defaultRecognitonType
    {
        get => values.GetValueOrDefault("defaultRecognitonType", "19路数子"); // Not shown
        set => Set("defaultRecognitonType", value);
    }

    /// <summary>The signed-in user's recently opened records, as one text.</summary>
    public string Zuijin { get => Text(ZuijinKey); set => Set(ZuijinKey, value); }

    static string ZuijinKey => $"zuijin{UserInfoData.Inst.Self.gameuin}";

    /// <summary>Notes when the AI's tab or that of the problems was opened.</summary>
    public void SaveOpenPoint() => Set("DateTime", TicksNow);
}
