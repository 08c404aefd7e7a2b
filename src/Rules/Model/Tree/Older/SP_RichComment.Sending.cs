using static Mochuan.Rules.Model.SP_RICHCOMMENT_T;

namespace Mochuan.Rules.Model;

public sealed partial record SP_RichComment
{
    /// <summary>Null for a comment that is not valid; an author who is not is left out.</summary>
    public proto.RichComment? toProto() => !IsValid ? null : new()
    {
        type = (int)m_eType,
        text_comment = m_eType == SP_RICHCOMMENT_TEXT ? m_wstrComment : null,
        voice_comment = m_eType == SP_RICHCOMMENT_VOICEMSG ? m_clsVoiceMsgData.toProto() : null,
        sq_user_info = m_clsSQUserInfo.toProto(),
    };
}
