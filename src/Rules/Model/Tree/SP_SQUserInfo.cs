namespace Mochuan.Rules.Model;

/// <summary>Who made a rich comment.</summary>
public sealed record SP_SQUserInfo(long m_n64ID = 0, string m_wstrNameGradeLinkTxt = "", int m_nGrade = 0, int m_nOccupation = 0, int m_TextColor = 0)
{
    public bool IsValid => m_n64ID > 0 && m_wstrNameGradeLinkTxt != "";

    public proto.SQUserInfo? toProto() => !IsValid ? null : new()
    {
        uid = m_n64ID,
        name_grade_linktxt = m_wstrNameGradeLinkTxt,
        grade = m_nGrade,
        occupation = m_nOccupation > 0 ? m_nOccupation : null,
        text_color = m_TextColor != 0 ? m_TextColor : null,
    };
}
