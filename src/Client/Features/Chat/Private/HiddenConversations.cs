namespace Mochuan.Client.Features.Chat;

/// <summary>Conversations that the user has deleted stay off the list for a while, even if the server has not confirmed it yet.</summary>
/// <remarks>The setting holds "uid+time|uid+time", in Unix seconds.</remarks>
public static class HiddenConversations
{
    const int PrivateDeleteShowInterval = 600;

    public static bool Contains(long? partner) => Read().ContainsKey(partner ?? 0);

    public static void Add(long partner) => Change(hidden => hidden[partner] = UtilityTools.GetUtcTimeStamp());

    public static void Remove(long partner)
    {
        if (Contains(partner))
            Change(hidden => hidden.Remove(partner));
    }

    static void Change(Action<Dictionary<long, long>> change)
    {
        var hidden = Read();
        change(hidden);
        XmlSetting.Inst.deletePrivateList = string.Join('|', hidden.Select(entry => FormattableString.Invariant($"{entry.Key}+{entry.Value}")));
    }

    static Dictionary<long, long> Read()
    {
        Dictionary<long, long> hidden = [];
        foreach (var entry in XmlSetting.Inst.deletePrivateList.Split('|'))
        {
            if (entry.Split('+').Select(Number).ToList() is [not 0 and var partner, var time]
                && UtilityTools.GetUtcTimeStamp() - time <= PrivateDeleteShowInterval)
                hidden[partner] = time;
        }
        return hidden;

        static long Number(string text) => Numbers.Read<long>(text) ?? 0;
    }
}
