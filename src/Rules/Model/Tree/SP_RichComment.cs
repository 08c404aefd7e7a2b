using static Mochuan.Rules.Model.SP_RICHCOMMENT_T;

namespace Mochuan.Rules.Model;

/// <summary>A comment on a move that is a text or a voice message and may be signed.</summary>
public sealed partial record SP_RichComment(SP_RICHCOMMENT_T m_eType, string m_wstrComment, SP_VoiceMsgData m_clsVoiceMsgData, SP_SQUserInfo m_clsSQUserInfo)
{
    public bool IsValid => m_eType switch
    {
        SP_RICHCOMMENT_TEXT => m_wstrComment != "",
        SP_RICHCOMMENT_VOICEMSG => m_clsVoiceMsgData.IsValid,
        _ => false,
    };

    /// <summary>From the broadcast of a game.</summary>
    public static SP_RichComment fromProto(proto.game.RichComment message) => new(
        (SP_RICHCOMMENT_T)message.type,
        message.text_comment ?? "",
        message.voice_comment is { } voice ? new(voice.file_id ?? "", voice.time_seconds) : new(),
        message.sq_user_info is { } user ? new(user.uid, user.name_grade_linktxt ?? "", user.grade, user.occupation ?? 0, user.text_color ?? 0) : new());

    /// <summary>From the older lobby.</summary>
    public static SP_RichComment fromProto(proto.RichComment message) => new(
        (SP_RICHCOMMENT_T)message.type,
        message.text_comment ?? "",
        message.voice_comment is { } voice ? new(voice.file_id ?? "", voice.time_seconds) : new(),
        message.sq_user_info is { } user ? new(user.uid, user.name_grade_linktxt ?? "", user.grade, user.occupation ?? 0, user.text_color ?? 0) : new());

    /// <summary>From the record library.</summary>
    public static SP_RichComment fromJson(JsonElement json)
    {
        var (voice, user) = (json.GetJsonDictionary("voice"), json.GetJsonDictionary("user"));
        return new(
            (SP_RICHCOMMENT_T)json.GetJsonInt("type"),
            json.GetJsonString("comment"),
            new(voice.GetJsonString("id"), voice.GetJsonInt("time")),
            new(user.GetJsonLong("id"), user.GetJsonString("namegradetxt"), user.GetJsonInt("grade"), user.GetJsonInt("occupation"), user.GetJsonInt("color")));
    }
}
