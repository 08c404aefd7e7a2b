namespace Mochuan.Practice.Coach;

/// <summary>Whom the coach helps: its members, those with a trial pass, and the games that it has followed for them.</summary>
public sealed class CoachStore
{
    public const int Passes = 3;

    readonly PracticeContext practice;

    public CoachStore(PracticeContext practice)
    {
        this.practice = practice;
        Claims = new WinClaims(practice);
        Database.Define("coach", """
            CREATE TABLE coach_passes (uid INTEGER, against_ai INTEGER, count INTEGER, PRIMARY KEY (uid, against_ai));
            CREATE TABLE coach_games (uid INTEGER, game INTEGER, PRIMARY KEY (uid, game))
            """,
            "ALTER TABLE coach_games ADD COLUMN took_pass INTEGER");
    }

    public WinClaims Claims { get; }

    Database Database => practice.Database;

    public bool IsMember(long uid) => practice.Memberships.Has(uid, MemberTier.AiCoach);

    public long MemberUntil(long uid) => practice.Memberships.End(uid, MemberTier.AiCoach);

    public int DaysLeft(long uid) => (int)Math.Ceiling(Math.Max(0, MemberUntil(uid) - practice.Now.ToUnixTimeSeconds()) / (double)TimeSpan.SecondsPerDay);

    /// <summary>There is one trial for games against the AI and one for games between people.</summary>
    public bool HadTrial(long uid, bool againstAi) => Database.Number($"SELECT 1 FROM coach_passes WHERE uid = {uid} AND against_ai = {againstAi}") == 1;

    public int PassesLeft(long uid, bool againstAi) => (int)Database.Number($"SELECT count FROM coach_passes WHERE uid = {uid} AND against_ai = {againstAi}");

    public void GrantTrial(long uid, bool againstAi) => Database.Run($"INSERT OR IGNORE INTO coach_passes VALUES ({uid}, {againstAi}, {Passes})");

    public bool Follows(long uid, long game) => Database.Number($"SELECT 1 FROM coach_games WHERE uid = {uid} AND game = {game}") == 1;

    /// <summary>Begins to follow a game, for which one who is no member gives a pass; false when he has none.</summary>
    public bool TryFollow(long uid, long game, bool againstAi)
    {
        if (Follows(uid, game))
            return true;
        var takesPass = !IsMember(uid);
        if (takesPass && Database.Run($"UPDATE coach_passes SET count = count - 1 WHERE uid = {uid} AND against_ai = {againstAi} AND count > 0") == 0)
            return false;
        Database.Run($"INSERT INTO coach_games VALUES ({uid}, {game}, {takesPass})");
        return true;
    }

    /// <summary>A game in which the pupil has not moved takes no pass.</summary>
    public void GiveBackPass(long uid, long game, bool againstAi)
    {
        if (Database.Run($"DELETE FROM coach_games WHERE uid = {uid} AND game = {game} AND took_pass") > 0)
            Database.Run($"UPDATE coach_passes SET count = count + 1 WHERE uid = {uid} AND against_ai = {againstAi}");
    }

    /// <summary>The finished games that were followed, newest first.</summary>
    public List<PlayedGame> Games(long uid) =>
        practice.PlayedGames.Select($"SELECT games.* FROM games JOIN coach_games ON game = id WHERE uid = {uid} ORDER BY id DESC");
}
