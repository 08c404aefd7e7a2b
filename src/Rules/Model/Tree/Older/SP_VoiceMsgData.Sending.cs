namespace Mochuan.Rules.Model;

public sealed partial record SP_VoiceMsgData
{
    public proto.VoiceMsgData? toProto() => IsValid ? new() { file_id = m_wstrFileID, time_seconds = m_nTimeSeconds } : null;
}
