namespace Mochuan.Rules.Model;

/// <summary>How a recognition ends. The service sends the codes from 100000; those from 200000 are the client's own.</summary>
public enum RecognitionResult
{
    Success = 0,
    RemainingNumberZero = 100004,
    RecognitionFileParseFailed = 100006,
    NoPhotoBoard = 100009,
    CurlTimeout = 100012,
    FrequencyExceed = 100014,
    ServerOverload = 100016,
    ServerFileNotExist = 100017,
    UploadPictureFailed = 200001,
    UploadPictureTimeout = 200002,
    ServerProcessingFailed = 200003,
    ServerProcessingTimeout = 200004,
}
