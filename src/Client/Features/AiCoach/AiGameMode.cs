namespace Mochuan.Client.Features.AiCoach;

/// <summary>How much the coach helps in games against the AI, as the user has last chosen.</summary>
static class AiGameMode
{
    public const int Coach = 0, Assist = 1, Ordinary = 2;

    const string PrefAiModeIndex = "gameModelSelectlsastAiModeIndex";

    public static int Last
    {
        get => World.Current.Preferences.GetInt(PrefAiModeIndex, Ordinary) is var mode and (Coach or Assist) ? mode : Ordinary;
        set => World.Current.Preferences.SetInt(PrefAiModeIndex, value);
    }

    public static bool IsHelped => Last != Ordinary;
}
