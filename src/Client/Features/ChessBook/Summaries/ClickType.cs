namespace Mochuan.Client.Features.ChessBook;

/// <summary>The lists that a record can be opened from.</summary>
public enum ClickType
{
    Null = 0,
    myzhannei = 1,
    zhiye = 2,
    all = 3,
    zhibo = 5,
    jieshuo = 6,

    /// <summary>The games that the user has entered by hand.</summary>
    Recorded = 9,
    shouchang = 10,
    zuijin = 11,
    person1 = 12,
    person2 = 13,
    allnext = 14,
    ai = 15,
    ainext = 16,
    OrLenFuPan = 17,
    OrLenFuPanSelf = 18,
    OrLenFuPanOther = 19,
    OrLenFuPanUpload = 20,
    jingjie = 21,
    JingJie0 = 22,
    JingJie1 = 23,
    JingJie2 = 24,
    tab4 = 25,
    recordchess = 26,
    myrecordchess = 27,
    person3 = 28,
    recentmore = 29,
}
