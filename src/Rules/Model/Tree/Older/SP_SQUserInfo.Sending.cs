namespace Mochuan.Rules.Model;

public sealed partial record SP_SQUserInfo
{
    public proto.SQUserInfo? toProto() => !IsValid ? null : new()
    {
        uid = m_n64ID,
        name_grade_linktxt = m_wstrNameGradeLinkTxt,
        grade = m_nGrade,
        occupation = m_nOccupation > 0 ? m_nOccupation : null,
        text_color = m_TextColor != 0 ? m_TextColor : null,
    };
}
