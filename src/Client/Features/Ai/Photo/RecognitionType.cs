namespace Mochuan.Client.Features.Ai;

/// <summary>What a photo is to be read as.</summary>
/// <param name="Name">In Simplified Chinese.</param>
/// <param name="Size">The lines of the board, as the service takes them: 20 stands for a part of one.</param>
public sealed record RecognitionType(string Name, int Size, bool IsProblem = false)
{
    /// <summary>The selector offers the first three, in this order.</summary>
    public static readonly IReadOnlyList<RecognitionType> All =
        [new("19路数子", 19), new("13路数子", 13), new("9路数子", 9), new("局部题目", 20, IsProblem: true), new("全局题目", 19, IsProblem: true)];

    public string Title => StrUtil.GetStr(Name);

    public UploadPictureConfig Upload =>
        GameUrlConfigManager.Inst.UploadPictureConfigList.FirstOrDefault(config => config.type == Title && config.resolution > 0)
        ?? new(Name, resolution: 1280, maxKB: 200);

    public string ShareLink(RecognisedBoard board) =>
        $"{GameUrlConfigManager.Inst.PhotoRecognitionH5ShareUrl}?type={(IsProblem ? 2 : 1)}&chess={Uri.EscapeDataString(board.QiChuan)}";
}
