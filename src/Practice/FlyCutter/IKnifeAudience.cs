using proto.game;

namespace Mochuan.Practice.FlyCutter;

/// <summary>Everybody who follows a game, and so hears of its knives.</summary>
interface IKnifeAudience
{
    void Tell<T>(GoGameMessageID id, T message) where T : class, IExtensible;
}
