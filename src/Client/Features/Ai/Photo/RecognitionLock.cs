namespace Mochuan.Client.Features.Ai;

/// <summary>The pause that the service asks for when it is called too often or is overloaded. It outlasts a restart.</summary>
static class RecognitionLock
{
    public static long SecondsLeft => XmlSetting.Inst.m_recognitionAvailableTime - Now;

    static long Now => World.Current.Now.ToUnixTimeSeconds();

    public static void Follow(RecognitionResult result)
    {
        if (result == RecognitionResult.FrequencyExceed)
            XmlSetting.Inst.m_recognitionAvailableTime = Now + GameUrlConfigManager.Inst.FrequencyExceedCountdown;
        else if (result == RecognitionResult.ServerOverload)
            XmlSetting.Inst.m_recognitionAvailableTime = Now + GameUrlConfigManager.Inst.ServerOverloadCountdown;
    }
}
