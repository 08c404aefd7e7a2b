using static Mochuan.Rules.Model.SHOW_ROUND_TYPE;

namespace Mochuan.Client.Features.Home.Settings;

/// <summary>The five ways to number moves, as both settings screens offer them.</summary>
static class MoveNumberChoice
{
    /// <summary>In the order of the choices; a count of 0 leaves it as it was.</summary>
    static readonly (SHOW_ROUND_TYPE Mode, int Count)[] Ways = [(NO_ROUND, 0), (LAST_ROUND, 1), (LAST_ROUND, 5), (LAST_ROUND, 10), (ALL_ROUND, 0)];

    public static void Bind(Panel row, Action? changed = null)
    {
        var setXml = XmlSetting.Inst;
        var known = Array.FindIndex(Ways, way => way.Mode == setXml.m_HandleNumberPlayer && (way.Count == 0 || way.Count == setXml.m_PlayerNumber));
        var choices = new Choice(row, place =>
        {
            setXml.m_HandleNumberPlayer = setXml.m_HandleNumberWatch = Ways[place].Mode;
            if (Ways[place].Count > 0)
                setXml.m_PlayerNumber = setXml.m_WatchNumber = Ways[place].Count;
            changed?.Invoke();
        });
        choices.Page = known >= 0 ? known : Array.IndexOf(Ways, (LAST_ROUND, 1));
    }
}
