/*
 * Drives four simulated clients against one practice service and compares what each believes with
 * what the service knows. Act draws what a friend does next and sends it, Pass moves the clock,
 * and Listen takes in whatever has arrived and updates the Friend. Requests that express a wish go
 * through Ask, which numbers them, so that Hear can tell a reply to the latest wish from one that
 * is out of date. The friends live through all evenings, and questions still open at the end of
 * one are carried into the next.
 */
using Mochuan.Practice.Engine;
using Mochuan.Practice.Game;
using Mochuan.Tests.Practice;
using proto.game;
using proto.room;
using ProtoBuf;
using static proto.game.GoGameMessageID;
using static proto.room.RoomMessageID;

namespace Mochuan.Tests.Endurance;

/// <summary>
/// On slow lines that break friends look for opponents, invite each other, accept, decline and change their minds. In the end each plays or has heard
/// that he does not, and nobody is called into a game that he has given up. RANDOM_USE_SEED tries other evenings, EVENINGS more.
/// </summary>
public sealed class AppointmentTests : IDisposable
{
    /// <summary>
    /// The 80 seconds must outlast the 30 of a search and the slowest answers to its cancelling.
    /// </summary>
    const int ActsOfAnEvening = 40, SecondsUntilAllIsSettled = 80;

    /// <summary>After these the waiting page gives up.</summary>
    const double SecondsToFindAnybody = 30;

    static readonly int Evenings = int.TryParse(Environment.GetEnvironmentVariable("EVENINGS"), out var evenings) ? evenings : 12;

    static readonly double[] Delays = [0, 0.5, 2, 5];

    readonly PracticeService service = new();
    /// <summary>
    /// One generator serves all evenings, so an added or removed draw changes everything that
    /// follows it, even with the same seed.
    /// </summary>
    readonly Random chance = new(RandomUseTests.FirstSeed);
    readonly List<Friend> friends;

    /// <summary>Those of the evening.</summary>
    readonly List<string> events = [];

    int begun, disappointed;

    public AppointmentTests()
    {
        service.Server.House.CreatePlayer = _ => new Thinker();
        friends = [.. new[] { "甲", "乙", "丙", "丁" }.Select(name => new Friend(service.LogIn(name), name))];
    }

    /// <summary>
    /// Opponent waits for anybody, FriendToAnswer for the reply to his own invitation, and
    /// GameWithFriend for the game whose invitation he has accepted. The wish stays set while he
    /// plays, until EndGame clears it.
    /// </summary>
    enum Wish { None, Opponent, FriendToAnswer, GameWithFriend }

    double Now => service.Clock.Now.TotalSeconds;

    public void Dispose() => service.Dispose();

    [Fact]
    public void Everybody_gets_the_game_that_he_still_wants_or_hears_that_there_is_none()
    {
        for (var evening = 0; evening < Evenings; evening++)
        {
            events.Clear();
            var delay = Delays[chance.Next(Delays.Length)];
            service.Context.Gateway.Faults.Delay = () => delay;
            for (var act = 0; act < ActsOfAnEvening; act++)
            {
                Act(friends[chance.Next(friends.Count)]);
                // Three pauses in four last under a second and the others up to 8, on average
                // about 1.4. With a delay of 5, several acts therefore overtake the replies to
                // earlier ones.
                Pass(chance.NextDouble() * (chance.Next(4) == 0 ? 8 : 1));
            }
            for (var second = 0; second < SecondsUntilAllIsSettled; second++)
                Pass(1);
            // Both sides must agree on who plays. Of those who do not, only one whose invited
            // friend has not answered may still wait, since Pass gives up nothing but a search for
            // an opponent.
            foreach (var friend in friends)
                Check(friend.IsPlaying == service.Server.Games.IsPlaying(friend.Player.Uid)
                    && (friend.IsPlaying || friend.Wish is Wish.None or Wish.FriendToAnswer), friend);

            service.Context.Gateway.Faults.Delay = () => 0;
            friends.ForEach(GoHome);
            service.Until(() =>
            {
                friends.ForEach(Listen);
                return !friends.Exists(friend => friend.IsPlaying);
            });
            // Gives belated messages time to arrive: now that all have gone home, none of them may
            // start a game.
            Pass(12);
            friends.ForEach(friend => Check(!friend.IsPlaying, friend));
        }
        TestContext.Current.TestOutputHelper!.WriteLine($"{Evenings} evenings, {begun} have begun a game, {disappointed} have heard that there is none");
        // Guards against a run that proves nothing because hardly any game began or hardly any
        // wish failed.
        Assert.True(begun > Evenings && disappointed > Evenings);
    }

    void Check(bool isRight, Friend friend) => Assert.True(isRight, $"{friend.Name} wishes {friend.Wish}, plays: {friend.IsPlaying}\n{string.Join('\n', events)}");

    void Pass(double seconds)
    {
        service.Pass(seconds);
        // Listening comes before giving up, so that a game whose start has already arrived ends
        // the search as a success.
        friends.ForEach(Listen);
        friends.FindAll(friend => friend is { Wish: Wish.Opponent, IsPlaying: false } && Now - friend.Since > SecondsToFindAnybody).ForEach(GoHome);
    }

    void Note(Friend friend, string what) => events.Add($"{Now:F1} {friend.Name} {what}");

    void Act(Friend friend)
    {
        // Replies are matched to requests by their order, so the line is cut only while none is
        // outstanding. A lost reply would leave its number in the queue and shift all later ones.
        if (!friend.Awaits && chance.Next(6) == 0)
            LoseLine(friend);
        else if (friend.IsPlaying)
        {
            if (chance.Next(3) == 0)
                GoHome(friend);
        }
        // The question stays in front of everything else until its game begins.
        else if (friend.Wish == Wish.GameWithFriend)
            return;
        else if (friend.Questions.Count > 0 && chance.Next(3) > 0)
            Answer(friend, accepts: chance.Next(4) > 0);
        else if (friend.Wish != Wish.None)
        {
            if (chance.Next(2) == 0)
                GoHome(friend);
        }
        else if (chance.Next(2) == 0)
            Ask(friend, RM_AUTO_INVITE_REQUEST, new AutoInviteRequest { field_id = GameFields.Friendly }, Wish.Opponent);
        else
            Ask(friend, RM_INVITE_PLAYER_REQUEST, new InvitePlayerRequest
            {
                invitee_uid = chance.GetItems([.. friends.Where(other => other != friend)], 1)[0].Player.Uid,
                rule = InviteRule.For(InviteMode.Normal).ToGameRule(friend.Player.Uid),
            }, Wish.FriendToAnswer);
    }

    void Ask<T>(Friend friend, Enum id, T request, Wish wish) where T : class, IExtensible
    {
        Note(friend, $"asks {id}");
        // For example, a search gets number 1 and its cancelling number 2. When the reply to the
        // search arrives, 1 is no longer LastAsked, so it cannot end a newer wish.
        friend.Player.Say(id, request);
        (friend.Wish, friend.Since, friend.HasGivenUp) = (wish, Now, false);
        friend.Asked(id).Enqueue(++friend.LastAsked);
    }

    void Answer(Friend friend, bool accepts)
    {
        var session = friend.Questions[^1];
        friend.Questions.Remove(session);
        var answer = new GameRuleAnswerRequest { session_id = session, accept = accepts };
        if (accepts)
        {
            friend.Accepted = session;
            Ask(friend, GC_GAME_RULE_ANSWER_REQUEST, answer, Wish.GameWithFriend);
            return;
        }
        // Declining changes no wish, so LastAsked stays as it is. The reply still takes one entry
        // from the queue, hence the 0.
        friend.Player.Say(GC_GAME_RULE_ANSWER_REQUEST, answer);
        friend.Asked(GC_GAME_RULE_ANSWER_REQUEST).Enqueue(0);
    }

    /// <summary>Resigns, or waits for nobody any more.</summary>
    void GoHome(Friend friend)
    {
        if (friend.IsPlaying)
        {
            friend.Player.Say(GC_GIVE_UP_REQUEST, new GiveUpRequest());
            return;
        }
        // Session is null while the reply to an invitation is still on its way. Listen then
        // withdraws that invitation as soon as the reply names it.
        Withdraw(friend, friend.Session);
        friend.Session = null;
        Ask(friend, RM_AUTO_INVITE_CANCEL_REQUEST, new AutoInviteCancelRequest(), Wish.None);
    }

    /// <summary>What was on its way to him is lost. Once he is back, his client asks how things stand.</summary>
    void LoseLine(Friend friend)
    {
        Note(friend, "loses his line");
        friend.Player.CutLine();
        friend.Player.Dial();
        friend.Player.Say(RM_LOGIN_GAME_SVR_MGR_REQUEST, new LoginGameSvrMgrRequest());
    }

    void GoOn(Friend friend, bool isPlaying)
    {
        // The service's word replaces the friend's belief, since the start or end of a game may
        // have been lost with the line. If he does not play, an open wish is sent again under a
        // new number: a search as it was, an invitation as an answer request that names the
        // session but leaves accept unset.
        if (friend.IsPlaying && !isPlaying)
            EndGame(friend);
        friend.IsPlaying = isPlaying;
        Note(friend, $"is back, plays: {isPlaying}");
        if (isPlaying)
        {
            friend.Questions.Clear();
            friend.Player.Say(GC_FETCH_GAME_ENV_REQUEST, new FetchGameEnvRequest());
        }
        else if (friend.Wish == Wish.Opponent)
            Ask(friend, RM_AUTO_INVITE_REQUEST, new AutoInviteRequest { field_id = GameFields.Friendly }, Wish.Opponent);
        else if (friend.Wish != Wish.None)
            Ask(friend, GC_GAME_RULE_ANSWER_REQUEST,
                new GameRuleAnswerRequest { session_id = friend.Wish == Wish.FriendToAnswer ? friend.Session : friend.Accepted }, friend.Wish);
    }

    static void Withdraw(Friend friend, long? invitation)
    {
        if (invitation is not null)
            friend.Player.Say(RM_INVITE_PLAYER_CANCEL_REQUEST, new InvitePlayerCancelRequest { session_id = invitation });
    }

    void Listen(Friend friend)
    {
        Hear<LoginGameSvrMgrResponse>(friend, RM_LOGIN_GAME_SVR_MGR_REQUEST, (state, _) => GoOn(friend, state.lock_response.result == 0));
        Hear<EnterRoomNotify>(friend, RM_ENTER_ROOM_NOTIFY, (_, _) => friend.Player.Say(GC_READY_REQUEST, new GameSvrRoomMsgResponse()));
        Hear<StartSetPieceNotify>(friend, GC_START_SET_PIECE_NOTIFY, (_, _) =>
        {
            // A start after the service has confirmed the latest cancelling would call him into a
            // game that he has given up.
            Check(!friend.HasGivenUp, friend);
            Note(friend, "begins");
            friend.IsPlaying = true;
            friend.Questions.Clear();
            begun++;
        });
        // A game that has begun before may be heard of only now.
        Hear<AutoInviteCancelResponse>(friend, RM_AUTO_INVITE_CANCEL_REQUEST, (_, isLatest) =>
            friend.HasGivenUp = isLatest && !friend.Player.HasHeard(GC_START_SET_PIECE_NOTIFY));
        Hear<AutoInviteResponse>(friend, RM_AUTO_INVITE_REQUEST, (reply, isLatest) => EndWait(friend, isLatest && reply.result != 0));
        Hear<InvitePlayerResponse>(friend, RM_INVITE_PLAYER_REQUEST, (reply, isLatest) =>
        {
            if (isLatest)
                friend.Session = reply.session_id;
            else
                Withdraw(friend, reply.session_id);
            EndWait(friend, isLatest && reply.result != 0);
        });
        Hear<GameRuleAnswerResponse>(friend, GC_GAME_RULE_ANSWER_REQUEST, (reply, isLatest) => EndWait(friend, isLatest && reply.result != 0));
        Hear<GameRuleConfirmNotify>(friend, GC_GAME_RULE_CONFIRM_NOTIFY, (question, _) =>
        {
            // Removing before adding keeps a repeated question single and makes it the newest,
            // which is the one that Answer takes.
            friend.Questions.Remove(question.session_id!.Value);
            friend.Questions.Add(question.session_id!.Value);
        });
        Hear<InvitePlayerCancelNotify>(friend, RM_INVITE_PLAYER_CANCEL_NOTIFY, (withdrawn, _) =>
        {
            friend.Questions.RemoveAll(question => question == withdrawn.session_id);
            EndWait(friend, friend.Wish == Wish.GameWithFriend && friend.Accepted == withdrawn.session_id);
        });
        Hear<InvitePlayerNotify>(friend, RM_INVITE_PLAYER_NOTIFY, (end, _) => EndWait(friend, friend.Wish == Wish.FriendToAnswer && end.result != 0));
        Hear<AutoInviteTimeOutNotify>(friend, RM_AUTO_INVITE_TIMEOUT_NOTIFY, (_, _) => EndWait(friend, friend.Wish != Wish.None));
        Hear<FetchGameEnvResponse>(friend, GC_FETCH_GAME_ENV_REQUEST, (state, _) =>
        {
            if (state.exit_game_room == true)
                EndGame(friend);
        });
        Hear<SetGameResultNotify>(friend, GC_SET_GAME_RESULT_NOTIFY, (_, _) => EndGame(friend));
    }

    /// <summary>
    /// Unlike EndWait this counts no disappointment, because the wish was fulfilled.
    /// </summary>
    static void EndGame(Friend friend) => (friend.IsPlaying, friend.Wish, friend.Session) = (false, Wish.None, null);

    /// <param name="heard">Also gets whether it answers the latest of the friend's wishes.</param>
    static void Hear<T>(Friend friend, Enum id, Action<T, bool> heard) where T : class, IExtensible
    {
        // Takes all messages of one kind before Listen turns to the next, so its order of calls
        // counts, not the order of arrival between kinds. Notices that answer no request find an
        // empty queue and are not the latest.
        while (friend.Player.HasHeard(id))
            heard(friend.Player.Hear<T>(id), friend.Asked(id).TryDequeue(out var asked) && asked == friend.LastAsked);
    }

    void EndWait(Friend friend, bool isOver)
    {
        // Once a game has begun, a failed or expired request no longer matters.
        if (!isOver || friend.IsPlaying)
            return;
        Note(friend, $"no longer wishes {friend.Wish}");
        (friend.Wish, friend.Session) = (Wish.None, null);
        disappointed++;
    }

    /// <summary>What a client knows.</summary>
    sealed class Friend(PracticePlayer player, string name)
    {
        readonly Dictionary<Enum, Queue<int>> asked = [];

        public PracticePlayer Player => player;

        public string Name => name;

        public Wish Wish { get; set; }

        /// <summary>The time of the latest wish.</summary>
        public double Since { get; set; }

        /// <summary>The number of the latest wish.</summary>
        public int LastAsked { get; set; }

        /// <summary>The service has confirmed that he waits for nobody.</summary>
        public bool HasGivenUp { get; set; }

        public bool IsPlaying { get; set; }

        /// <summary>His own invitation, and the one that he has accepted.</summary>
        public long? Session { get; set; }

        public long? Accepted { get; set; }

        public List<long> Questions { get; } = [];

        public bool Awaits => asked.Values.Any(wishes => wishes.Count > 0);

        /// <summary>The wishes that wait for their replies.</summary>
        public Queue<int> Asked(Enum id) => asked.TryGetValue(id, out var known) ? known : asked[id] = [];
    }

    /// <summary>Never finds a move.</summary>
    sealed class Thinker : IGoPlayer
    {
        /// <summary>
        /// Nobody completes this task, and cancel is ignored, so a game against the house gets no
        /// move from it.
        /// </summary>
        public Task<Choice> Choose(Match match, CancellationToken cancel) => new TaskCompletionSource<Choice>().Task;
    }
}
