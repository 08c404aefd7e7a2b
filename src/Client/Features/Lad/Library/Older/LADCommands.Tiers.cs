using proto;
using static proto.LdqsMessageID;

namespace Mochuan.Client.Features.Lad;

public static partial class LADCommands
{
    /// <summary>The bounty tiers, which the server also sends unasked; <see cref="LADNetEvents"/> takes them.</summary>
    public static void LdqInitReq() => ChannelMgr.Inst.SendQGWChannelMsg((int)MID_CS_LDQ_INIT, new LdqInitReq(), ServerType.SVR_TYPE_LD_SVR);
}
