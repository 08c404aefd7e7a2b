namespace Mochuan.Client.Features.Tasks;

/// <summary>Runs a highlight round the prizes: fast and ever slower, then step by step up to the one that was won.</summary>
/// <param name="moved">Gets the slot that the highlight has reached.</param>
sealed class LotteryWheel(Action<int> moved) : Component
{
    public const int Slots = 8;

    const int FramesOfASlowStep = 11;
    const double FrameSeconds = 0.025, ChargeOfAStep = 5;

    int selectIndex;

    public void Turn(int winningIndex, Action stopped) => Run(Steps(winningIndex, stopped));

    IEnumerator<Wait?> Steps(int winningIndex, Action stopped)
    {
        for (var speed = World.Chance.Next(30, 50); speed > 1; speed--)
        {
            for (double charge = 0; charge < ChargeOfAStep; charge = (charge + FrameSeconds) * speed)
                yield return null;
            Advance();
        }
        while (selectIndex != winningIndex)
        {
            for (var frame = 0; frame < FramesOfASlowStep; frame++)
                yield return null;
            Advance();
        }
        stopped();
    }

    void Advance()
    {
        selectIndex = (selectIndex + 1) % Slots;
        if (XmlSetting.Inst.m_AnimationAudio)
            ShareSounds.Inst.PlaySound(GameResPath.Lotto_dial_start);
        moved(selectIndex);
    }
}
