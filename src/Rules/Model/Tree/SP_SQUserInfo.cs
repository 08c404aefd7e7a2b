namespace Mochuan.Rules.Model;

/// <summary>Who made a rich comment.</summary>
public sealed partial record SP_SQUserInfo(long m_n64ID = 0, string m_wstrNameGradeLinkTxt = "", int m_nGrade = 0, int m_nOccupation = 0, int m_TextColor = 0)
{
    public bool IsValid => m_n64ID > 0 && m_wstrNameGradeLinkTxt != "";
}
