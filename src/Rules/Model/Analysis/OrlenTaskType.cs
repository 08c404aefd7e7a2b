namespace Mochuan.Rules.Model;

/// <summary>The kinds of task that earn AI points.</summary>
public enum OrlenTaskType
{
    Play = 0,
    Home = 1,
    Share = 2,
    Invite = 3,
    FlyCutter = 5,
    Video = 6,
}
