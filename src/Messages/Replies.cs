using Mochuan.Messages;

// The replies whose field does not say it all: some codes are no refusal, and some refusals have no code.

namespace game_ai_vs
{
    partial class FetchAiVsQuestionListResponse : IReply { int IReply.Code => Code is 0 && question_list.Count == 0 ? IReply.Missing : Code; }
}

namespace pos_judge_svr
{
    partial class FetchQiFengResponse : IReply { int IReply.Code => Code is 0 && (data is null || mould is null) ? IReply.Missing : Code; }
    partial class QiFengResponse : IReply { int IReply.Code => Code is 0 && (data is null || mould is null) ? IReply.Missing : Code; }
}

namespace proto
{
    partial class GetMakeQuestionListRsp : IReply;
    partial class GetPSQuestionListRsp : IReply;
    partial class OpenAMakeQuestionRsp : IReply;
    partial class OpenAPSQuestionRsp : IReply;
    partial class OpenAQBQuestionRsp : IReply;
    partial class RSOpenOneQuestionRsp : IReply;
    /// <remarks>Its code is the state of the packet.</remarks>
    partial class RTL_FirstSnatchRedPacketRsp : IReply { int IReply.Code => 0; }
    partial class RTL_SecondSnatchRedPacketRsp : IReply;
    partial class RedPackageFuncPara : IReply;
    // Besides none at all, 1 means that the answer is paid for.
    partial class SeeAnswerResp : IReply { int IReply.Code => Code is 1 ? 0 : Code; }
}

namespace proto.ai_svr
{
    partial class GetAiGradeGfgResponse : IReply { int IReply.Code => 0; }
}

namespace proto.privatechat
{
    partial class GetChatResponse : IReply
    {
        const int NoMessagesYet = 150000;

        int IReply.Code => Code is NoMessagesYet ? 0 : Code;
    }
}

namespace proto.room
{
    /// <summary>The invitation may be under way already.</summary>
    partial class InvitePlayerResponse : IReply { int IReply.Code => Code is (int)error.ErrorCode.NEC_INVITE_SESSION_UNDERWAY ? 0 : Code; }
}

namespace QGW
{
    partial class HeartBeatResponse : IReply;
}
