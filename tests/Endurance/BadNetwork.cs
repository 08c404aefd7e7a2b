using Mochuan.Practice;
using Mochuan.Practice.Gateway;

namespace Mochuan.Tests.Endurance;

/// <summary>Delays, loses, repeats and cuts what the practice service sends, on every link and on the web. Late replies are overtaken by others.</summary>
sealed class BadNetwork
{
    static readonly double[] Troubles = [0.1, 0.3, 1, 3];

    readonly Random chance;
    double trouble;

    public BadNetwork(PracticeContext service, int seed)
    {
        chance = new Random(seed);
        foreach (var link in new Link[] { service.Gateway, service.TransitLink, service.ChatLink })
        {
            link.Faults.Delay = Delay;
            link.Faults.Loses = (_, _) => Happens(0.03);
            link.Faults.Cuts = (_, _) => Happens(0.002);
            link.Faults.Repeats = () => Happens(0.05) ? Math.Pow(chance.NextDouble(), 3) * 60 : 0;
        }
        service.Web.Faults.Delay = Delay;
        service.Web.Faults.Loses = _ => Happens(0.04);
    }

    /// <summary>Makes the network somewhat or very bad. Only a mild one lets the user get far.</summary>
    public void Disturb() => trouble = Troubles[chance.Next(Troubles.Length)];

    /// <summary>From now on everything is sent as it should be. What was lost stays lost.</summary>
    public void Calm() => trouble = 0;

    bool Happens(double share) => chance.NextDouble() < share * trouble;

    /// <summary>Mostly less than the time to the next click, now and then more than a request waits.</summary>
    double Delay() => chance.NextDouble() * (Happens(0.02) ? 20 : Happens(0.25) ? 1 : 0);
}
