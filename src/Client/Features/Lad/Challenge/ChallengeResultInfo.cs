using proto.exercises;

namespace Mochuan.Client.Features.Lad;

/// <summary>How one problem of a challenge went.</summary>
public sealed class ChallengeResultInfo(Exercises exercise)
{
    public Exercises Exercise => exercise;

    /// <summary>Unknown, right or wrong; a time-out counts as wrong.</summary>
    public ChallengeExercisesFinishStatus result { get; private set; }

    /// <summary>Whole seconds; at least 1 once it is decided.</summary>
    public int time { get; private set; }

    public bool IsDecided => result != ChallengeExercisesFinishStatus.CEFS_UNKOWN;

    public bool IsRight => result == ChallengeExercisesFinishStatus.CEFS_RIGHT;

    /// <summary>The first decision stands.</summary>
    public void Decide(bool isRight, double seconds)
    {
        if (IsDecided)
            return;
        result = isRight ? ChallengeExercisesFinishStatus.CEFS_RIGHT : ChallengeExercisesFinishStatus.CEFS_ERROR;
        time = Math.Max((int)seconds, 1);
    }
}
