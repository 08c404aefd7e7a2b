namespace Mochuan.Client.Features.ChessBook;

/// <summary>Draws a record in a list.</summary>
public static class ChessBookRow
{
    public const string Address = "ui://ChessList/ChessBookRow";

    /// <param name="isOwner">
    /// Whether the list is about this player: he stands on the left, and the seal tells how the game ended for him.
    /// Of a game of others the row names the colour that won.
    /// </param>
    public static void Show(Template row, PCChessBook book, string typeLabel, Func<ChessBookPlayer, bool> isOwner, Action open)
    {
        var isBlackOnLeft = isOwner(book.Black);
        var hasOwner = isBlackOnLeft || isOwner(book.White);
        row.Say("typeLabel", StringHelper.Dotted(typeLabel, book.boardsize > 0 ? StrUtil.GetStr("{0}路", book.boardsize) : "", book.Margin));
        row.Say("date", book.Day);
        ShowPlayer(row, "Left", book, isBlackOnLeft);
        ShowPlayer(row, "Right", book, !isBlackOnLeft);
        var (seal, winner, isDecided) = (row.Child<ResultSeal>("result"), row.Child<Label>("winner"), book._winner is 0 or 1 or 2);
        (seal.IsVisible, winner.IsVisible) = (isDecided && hasOwner, isDecided && !hasOwner);
        winner.Content = UIHelper.GetresultDesc(book._winner);
        seal.Result = book._winner == 0 ? ResultSeal.Kind.Draw : book._winner == 1 == isBlackOnLeft ? ResultSeal.Kind.Win : ResultSeal.Kind.Loss;
        row.OnClick("record", open);
    }

    static void ShowPlayer(Template row, string slot, PCChessBook book, bool isBlack)
    {
        var player = isBlack ? book.Black : book.White;
        row.Say("name" + slot, player.Name);
        row.Say("grade" + slot, book.GradeText(player));
        row.Child<Stone>("stone" + slot).Color = isBlack ? 1 : 2;
        row.Child<Picture>("avatar" + slot).Address = AppData.Inst.CurrentUIStyle == AppUIStyleType.IosPreview ? "" : player.AvatarAddress;
        ShowMark("country", GlobalResManager.GetFguiCountryIconID(player.Country));
        ShowMark("mark", player.Occupation > 0 ? UserInfoHelp.GetAttestationSprite(player.Occupation, player.Grade, player.Ai, player.Gender, player.Ye6) : "");

        void ShowMark(string name, string address)
        {
            var picture = row.Child<Picture>(name + slot);
            (picture.Address, picture.IsVisible) = (address, address.Length > 0);
        }
    }
}
