using Avalonia.Controls;

namespace Mochuan.Client.Features.Home.Settings;

/// <summary>The five ways to number moves, as both settings screens offer them.</summary>
static class MoveNumberChoice
{
    const int AllNumbers = 1, LastNumbers = 2;

    /// <summary>In the order of the choices; a count of 0 leaves it as it was.</summary>
    static readonly (int Mode, int Count)[] Ways = [(0, 0), (LastNumbers, 1), (LastNumbers, 5), (LastNumbers, 10), (AllNumbers, 0)];

    public static void Bind(Panel row, Action changed)
    {
        var setXml = XmlSetting.GetInstance();
        var known = Array.FindIndex(Ways, way => way.Mode == setXml.m_HandleNumberPlayer && (way.Count == 0 || way.Count == setXml.m_PlayerNumber));
        var choices = new Choice(row, place =>
        {
            setXml.m_HandleNumberPlayer = setXml.m_HandleNumberWatch = Ways[place].Mode;
            if (Ways[place].Count > 0)
                setXml.m_PlayerNumber = setXml.m_WatchNumber = Ways[place].Count;
            changed();
        });
        choices.Page = known >= 0 ? known : Array.IndexOf(Ways, (LastNumbers, 1));
    }
}
