using proto.adwatch;

namespace Mochuan.Client.Features.Shop;

/// <summary>Shows the reward for the advert after a game.</summary>
public sealed class GameEndAdvView(AdwatchAwardCfg award, string words) : AwardView(Award.Told(words, award.award_result_url ?? ""), []);
