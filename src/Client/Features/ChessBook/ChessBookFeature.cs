/*
 * Registers the list screen for ChessBookListScene and lets other features open a record by id
 * through RecordOpener.
 */
namespace Mochuan.Client.Features.ChessBook;

/// <summary>The lists of stored games.</summary>
static class ChessBookFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Screen(SceneType.ChessBookListScene, () => new NewChessBookListView());
        client.Entrances.Record = id => RecordOpener.Inst.Open(id);
    }
}
