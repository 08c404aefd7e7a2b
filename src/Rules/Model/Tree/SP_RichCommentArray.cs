using System.Collections.ObjectModel;

namespace Mochuan.Rules.Model;

/// <summary>The rich comments of one move, in the order in which they came. It never changes, so copies of a record share it.</summary>
public sealed class SP_RichCommentArray(IList<SP_RichComment> comments) : ReadOnlyCollection<SP_RichComment>(comments)
{
    public static readonly SP_RichCommentArray None = new([]);

    /// <summary>The valid ones among those that the record library sends for a move.</summary>
    public static SP_RichCommentArray ParseFromJsonValue(JsonElement json) =>
        new([.. json.GetJsonList("richcomment").Select(SP_RichComment.fromJson).Where(comment => comment.IsValid)]);
}
