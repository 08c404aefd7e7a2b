namespace Mochuan.Rules.Model;

/// <summary>A recorded voice message: its file and its length.</summary>
public sealed partial record SP_VoiceMsgData(string m_wstrFileID = "", int m_nTimeSeconds = 0)
{
    public bool IsValid => m_wstrFileID != "" && m_nTimeSeconds > 0;
}
