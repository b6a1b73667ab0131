/*
 * Tests friendships, blocking, friend links, challenges and the list of recent players. The local
 * player acts through the SocialsService of a headless game, while Yuki is only a
 * BackendConnection whose calls go directly to the same server. The tests let the game run with
 * Wait or PlayUntil until an answer or a change has arrived, and then check the game's lists,
 * panels or matchmaking. Faults set in server.Faults stay active until a test resets them. Where a
 * challenge needs a real room, a RemotePlayer creates it.
 */
using Korvu.Engine.Text;
using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Social;
using Korvu.Game.Tests.Battle;
using Korvu.Realtime;
using Korvu.Records.Calls;

namespace Korvu.Game.Tests.Backend;

/// <summary>Yuki is another player on another device.</summary>
public sealed class SocialTests : IDisposable
{
    readonly TemporaryServer server = new();
    readonly HeadlessGame game;
    readonly BackendConnection yuki;

    /// <summary>
    /// The game has to exist before Yuki's first call, because CallAsYuki waits through it. Yuki
    /// needs an account before she can get the name by which the tests find her.
    /// </summary>
    public SocialTests()
    {
        game = new HeadlessGame(server, playerHasKorvu: true);
        yuki = new BackendConnection(server.Address);
        CallAsYuki(new SignInWithDevice("The device of Yuki", CreateAccount: true));
        CallAsYuki(new SetDisplayName("Yuki#7"));
    }

    /// <summary>
    /// Both clients are closed before the server they are connected to.
    /// </summary>
    public void Dispose()
    {
        yuki.Dispose();
        game.Dispose();
        server.Dispose();
    }

    static SocialsService Socials => Service.Get<SocialsService>();

    static string PlayerId => ServerService.User.UserData.UserMasterId;

    T CallAsYuki<T>(ICall<T> call) => game.Wait(yuki.CallAsync(call));

    /// <summary>
    /// The meaning of the returned text depends on the function: GenerateDeepLink gives a token,
    /// and ChallengePlayer gives a status such as "200" or "400".
    /// </summary>
    string? CallAsYuki(string function, object? parameter = null) =>
        game.Wait(yuki.TryCallFunctionAsync(function, parameter));

    /// <summary>
    /// Requires that the player has already sent Yuki a request. The pattern matches a list with
    /// exactly one confirmed friend, so the wait would not end for a player with more friends.
    /// </summary>
    void AcceptFriendRequestAsYuki()
    {
        CallAsYuki("AcceptFriendRequest", new PlayfabDataClasses.FriendRequestData { userID = PlayerId });
        game.PlayUntil(() => Socials.FriendsList is [{ Status: FriendStatus.ConfirmedFriend }], speed: 20);
    }

    /// <summary>Returns the id of the error message, or 0 if the request succeeds.</summary>
    int SendRequest(Action<Action, Action<int>> request)
    {
        // Null means that neither callback has run yet, which keeps a pending request apart from a
        // successful one with 0.
        int? errorMessageId = null;
        request(() => errorMessageId = 0, messageId => errorMessageId = messageId);
        game.PlayUntil(() => errorMessageId is not null);
        return errorMessageId!.Value;
    }

    [Fact]
    public void A_friend_request_can_be_repeated_after_an_error()
    {
        // Covers the faults after which the game must show an error and still have no friend. The
        // fault is set anew in each round, and the same request is repeated.
        foreach (var fault in Enum.GetValues<Fault>().Except([Fault.None, Fault.Slow, Fault.AnswerLost]))
        {
            server.Faults.Fault = fault;
            Assert.NotEqual(0, SendRequest((done, failed) => Socials.SendFriendRequestByName("Yuki#7", done, failed)));
            Assert.Empty(Socials.FriendsList);
        }
        // Without this reset, the last fault of the loop would also hit the attempt that is meant
        // to succeed.
        server.Faults.Fault = Fault.None;
        Assert.Equal(0, SendRequest((done, failed) => Socials.SendFriendRequestByName("Yuki#7", done, failed)));
    }

    [Fact]
    public void Two_players_who_send_each_other_a_friend_request_become_friends()
    {
        CallAsYuki("SendFriendRequest", new PlayfabDataClasses.FriendRequestData { userID = PlayerId });
        // Both checks compare with this same list of ids. Yuki's request alone makes no confirmed
        // friend, so the first check is false; the player's request in the other direction
        // completes the friendship, so the second is true.
        var friendIdsBefore = Socials.ConfirmedFriendIds;
        Assert.False(game.Wait(Socials.RefreshAndCheckForNewFriend(friendIdsBefore)));
        Assert.Equal(0, SendRequest((done, failed) => Socials.SendFriendRequestByName("Yuki#7", done, failed)));
        Assert.True(game.Wait(Socials.RefreshAndCheckForNewFriend(friendIdsBefore)));
    }

    [Fact]
    public void A_mistyped_name_of_a_friend_can_be_corrected()
    {
        game.WaitForMainMenu();
        FSM_Hub.FSM.ChangeState("Social");
        var popup = Service.Get<UIPanelService>().GetPanel<PNL_AddFriendPopup>();
        popup.ShowPopup();
        // Waits for the opening animation as well, so that the button is pressed on a popup that
        // is fully open.
        game.PlayUntil(() => popup.Object.IsActive && !popup.IsAnimating);
        var field = popup.Object.GetInChildren<TextField>()!;

        field.Text = "Yuki";
        popup.UI_OnAddButtonPressed();
        // Looks for the id of the message instead of its text, so the test does not depend on the
        // wording.
        game.PlayUntil(() => popup.Object.GetAllInChildren<UILocLabelTextMesh>()
            .Any(static label => label.AssignedLocID == LocIDs.Social_ErrorMessage_UserNotFound));
        // The popup must keep the mistyped name, because the correction below only appends to it
        // and so gets "Yuki#7".
        Assert.Equal("Yuki", field.Text);

        field.Text += "#7";
        popup.UI_OnAddButtonPressed();
        game.PlayUntil(() => !popup.Object.IsActive);
        Assert.Single(Socials.FriendsList);
    }

    [Fact]
    public void Only_another_existing_player_can_become_a_friend()
    {
        Assert.Equal(LocIDs.Social_ErrorMessage_UserNotFound,
            SendRequest((done, failed) => Socials.SendFriendRequestByName("Nobody#1", done, failed)));
        game.Wait(ServerService.User.UpdateUserDisplayName("Nala"));
        // Uses the display name as the game stores it, but in upper case, so the player must be
        // recognised regardless of case.
        Assert.Equal(LocIDs.Social_ErrorMessage_Yourself,
            SendRequest((done, failed) =>
                Socials.SendFriendRequestByName(ServerService.User.UserData.DisplayName.ToUpper(), done, failed)));
        Assert.Empty(Socials.FriendsList);
    }

    [Fact]
    public void A_friend_can_be_blocked_and_unblocked_and_faults_leave_the_lists_unchanged()
    {
        Assert.Equal(0, SendRequest((done, failed) => Socials.SendFriendRequestByName("Yuki#7", done, failed)));
        // Until Yuki accepts, she is already in the list, but only as a pending request.
        Assert.Equal(FriendStatus.RequestPending, Assert.Single(Socials.FriendsList).Status);

        AcceptFriendRequestAsYuki();
        var friend = Socials.FriendsList[0];
        Assert.Equal("Yuki#7", friend.DisplayName);
        // Refreshes that fail must not remove the friend from the list.
        RefreshListsWithFaults();
        Assert.Single(Socials.FriendsList);

        Assert.Equal(0, SendRequest((done, failed) => Socials.BlockUser(friend, done, failed)));
        Assert.True(Socials.BlockList.ContainsUser(friend.Id));
        Assert.Equal(LocIDs.Social_ErrorMessage_UserAlreadyBlocked,
            SendRequest((done, failed) => Socials.BlockUser(friend, done, failed)));
        // This entry is fetched once and used for both attempts, the refused one and the
        // successful one.
        var blockedUser = Socials.BlockList.GetBlockedUser(friend.Id)!;
        server.Faults.Fault = Fault.Forbidden;
        Assert.Equal(LocIDs.Social_ErrorMessage_RequestFailed,
            SendRequest((done, failed) => Socials.UnblockUser(blockedUser, done, failed)));
        // Forbidden is still set at this point. The helper replaces it with other faults and ends
        // with None, and the successful UnblockUser below depends on that.
        RefreshListsWithFaults();
        Assert.True(Socials.BlockList.ContainsUser(friend.Id));
        Assert.Equal(0, SendRequest((done, failed) => Socials.UnblockUser(blockedUser, done, failed)));
        Assert.False(Socials.BlockList.ContainsUser(friend.Id));

        void RefreshListsWithFaults()
        {
            // Unlike the test of repeated requests, this includes AnswerLost, since refreshing
            // only reads the lists and must tolerate a lost answer too.
            foreach (var fault in Enum.GetValues<Fault>().Except([Fault.None, Fault.Slow]))
            {
                server.Faults.Fault = fault;
                Socials.RefreshBlockedList();
                game.Wait(Socials.RefreshFriendsList());
            }
            server.Faults.Fault = Fault.None;
        }
    }

    [Fact]
    public void Only_a_friend_link_with_a_token_adds_a_friend()
    {
        // The first link has a token but the wrong target, and the second has the right target but
        // no token. Only the third is complete, and the text after its second question mark must
        // not spoil the token.
        var token = CallAsYuki("GenerateDeepLink")!;
        game.World.DeepLinks.Open("korvu://something-else?" + token);
        game.World.DeepLinks.Open("korvu://friend-request");
        game.World.DeepLinks.Open("korvu://friend-request?" + token + "?ignored");
        game.PlayUntil(() => Socials.FriendsList.Count == 1);
    }

    [Fact]
    public void The_player_can_get_a_friend_link() =>
        Assert.StartsWith("korvu://friend-request?", game.Wait(Socials.GetPlayerFriendDeepLink()));

    [Fact]
    public void A_stranger_can_be_challenged_only_after_becoming_a_friend()
    {
        Assert.NotEqual(0,
            SendRequest((done, failed) => Socials.ChallengePlayer(yuki.Session!.PlayerId, "Yuki#7", done, failed)));
        var matchmaking = Service.Get<MatchmakingService>();
        // The failed challenge must have given up its matchmaking session before the next one is
        // tried.
        game.PlayUntil(() => matchmaking.GetCurrentSession() is null);

        SendRequest((done, failed) => Socials.SendFriendRequestByID(yuki.Session!.PlayerId, done, failed));
        AcceptFriendRequestAsYuki();
        Assert.Equal(0, SendRequest((done, failed) => Socials.ChallengeFriend(Socials.FriendsList[0], done, failed)));
        Assert.True(Socials.IsGameModeBusy);
        // Searches the raw JSON of Yuki's notifications, where the type appears as the number of
        // the enum value.
        Assert.Contains($"\"type\":{(int)NotificationType.Challenge}", CallAsYuki("GetNotifications"));
    }

    [Fact]
    public void A_player_without_a_deck_can_neither_send_nor_accept_a_challenge()
    {
        SendRequest((done, failed) => Socials.SendFriendRequestByID(yuki.Session!.PlayerId, done, failed));
        AcceptFriendRequestAsYuki();
        // The player's deck has to be loaded before it is removed, or the empty list could be
        // overwritten by the deck that arrives later.
        game.PlayUntil(static () => CardService.instance.userDecks.Count == 1);
        Assert.True(game.Wait(CardService.instance.UpdateDecksOwnedData([])));
        var (panels, matchmaking) = (Service.Get<UIPanelService>(), Service.Get<MatchmakingService>());
        // Sending a challenge without a deck must lead to a question in the YesNo panel and must
        // not start a matchmaking session.
        panels.GetPanel<PNL_Social>().UI_TryChallengeFriend(Socials.FriendsList[0]);
        game.PlayUntil(() => panels.PanelIsActive(General_UIPanelIds.YesNo));
        Assert.Null(matchmaking.GetCurrentSession());

        var challenger = new RemotePlayer(server.Address, joinsRankedMatch: false);
        game.PlayUntil(() => challenger.Client.IsConnectedAndReady);
        // The second half tests the other direction. The room is invisible, so the player joins it
        // by its name, which must match the roomID passed to JoinPrivateMatch.
        challenger.Client.CreateRoom(new(Lobbies.Private, new() { IsVisible = false }, Name: "one"));
        game.PlayUntil(() => challenger.Client.Room is not null);
        matchmaking.JoinPrivateMatch(new MatchmakingRoom { roomID = "one", creatorDisplayName = "Momo" });
        var challenge = panels.GetPanel<PNL_ChallengeIncoming>();
        game.PlayUntil(() => challenge.Object.IsActive);
        challenge.UI_AcceptChallenge();
        // Although the player pressed the accept button, the challenger must be told that the
        // challenge was declined.
        game.PlayUntil(() => challenger.ReceivedEventCodes.Contains(NetworkProtocol.OnChallengeDeclined));
    }

    [Fact]
    public void The_menu_still_shows_friend_requests_after_a_visit_to_the_friends_page()
    {
        // The game calls BlockSocialsSync when the player leaves the friends page. After that, it no longer checks
        // regularly for friend requests, but the server still reports them.
        Socials.BlockSocialsSync();
        CallAsYuki("SendFriendRequest", new PlayfabDataClasses.FriendRequestData { userID = PlayerId });
        game.PlayUntil(() => Socials.FriendsList is [{ Status: FriendStatus.RequestReceived }], speed: 20);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_challenge_does_not_disturb_a_busy_player(bool isSearchingOpponent)
    {
        SendRequest((done, failed) => Socials.SendFriendRequestByID(yuki.Session!.PlayerId, done, failed));
        AcceptFriendRequestAsYuki();
        var matchmaking = Service.Get<MatchmakingService>();
        // Two kinds of being busy are tested: searching for a ranked opponent, and being in the
        // KavomariCreation state without any matchmaking.
        if (isSearchingOpponent)
            matchmaking.JoinRandomMatch(GameModeType.Ranked);
        else
            FSM_Hub.FSM.ChangeState("KavomariCreation");
        game.PlayUntil(() => Socials.IsGameModeBusy);
        // The server refuses challenges as soon as the game has reported that the player is busy.
        game.PlayUntil(() => CallAsYuki("ChallengePlayer", new PlayfabDataClasses.ChallengeRequest
        {
            roomToJoin = new MatchmakingRoom { roomID = "one" }, invitedUserID = PlayerId,
        }) == "400");
        // Runs about 150 frames of 0.1 seconds each, so a challenge that wrongly gets through has
        // 15 seconds of game time to change the match type.
        for (var seconds = 0f; seconds < 15; seconds += 0.1f)
            game.World.RunFrame(0.1f);
        Assert.NotEqual(GameModeType.Private, matchmaking.MatchType);
    }

    [Fact]
    public void A_challenge_waits_for_a_player_who_is_busy_for_a_moment()
    {
        SendRequest((done, failed) => Socials.SendFriendRequestByID(yuki.Session!.PlayerId, done, failed));
        AcceptFriendRequestAsYuki();
        var isReceived = false;
        // Subscribes before Yuki sends the challenge, so the event cannot be missed.
        Service.Get<NotificationService>().OnChallengeRequestRecieved += _ => isReceived = true;
        CallAsYuki("ChallengePlayer", new PlayfabDataClasses.ChallengeRequest
        {
            roomToJoin = new MatchmakingRoom { roomID = "one" }, invitedUserID = PlayerId,
        });
        // The token is taken only after the challenge was sent, because the server refuses
        // challenges to a player who is reported as busy. It is held until the notification has
        // arrived, so the challenge has to wait in the game.
        var busyToken = GameBusyToken.Create();
        game.PlayUntil(() => isReceived, speed: 5);
        busyToken.Release();
        game.PlayUntil(() => Service.Get<MatchmakingService>().MatchType == GameModeType.Private);
    }

    /// <summary>The player's challenge is delayed, so that Yuki's challenge reaches the server first.</summary>
    [Fact]
    public void When_two_friends_challenge_each_other_the_first_challenge_counts()
    {
        SendRequest((done, failed) => Socials.SendFriendRequestByID(yuki.Session!.PlayerId, done, failed));
        AcceptFriendRequestAsYuki();
        // A BackendConnection cannot create a room, so another client creates the room for Yuki's challenge.
        var roomCreator = new RemotePlayer(server.Address, joinsRankedMatch: false);
        game.PlayUntil(() => roomCreator.Client.IsConnectedAndReady);
        roomCreator.Client.CreateRoom(new(Lobbies.Private, new() { IsVisible = false }, Name: "one"));
        game.PlayUntil(() => roomCreator.Client.Room is not null);

        (server.Faults.AffectedCallName, server.Faults.Fault, server.Faults.MaxSlowCallDelay) =
            (AzureFunctionKeys.ChallengePlayer, Fault.Slow, TimeSpan.FromMinutes(1));
        var isRefused = false;
        Socials.ChallengeFriend(Socials.FriendsList[0], null, _ => isRefused = true);
        // Both conditions are needed: the player's call is being held back at the server, and the
        // player's own room is ready and waiting for an opponent.
        game.PlayUntil(() => server.Faults.WaitingCallCount == 1 && Service.Get<MatchmakingService>()
            .GetCurrentSession() is PrivateMatchmakingSession { WaitingForPlayer: true });
        // Yuki's challenge is not delayed.
        server.Faults.RemainingCallsBeforeFault = 1;
        Assert.Equal("200", CallAsYuki(AzureFunctionKeys.ChallengePlayer,
            new PlayfabDataClasses.ChallengeRequest
            {
                roomToJoin = new MatchmakingRoom { roomID = "one" }, invitedUserID = PlayerId,
            }));
        server.Faults.Fault = Fault.None;

        // Yuki's challenge wins and is shown as incoming, while the player's own challenge, sent
        // first but delayed, must end in the failure callback.
        game.PlayUntil(() => Service.Get<UIPanelService>().PanelIsActive(Hub_UIPanelIds.Matchmaking_ChallengeIncoming));
        Assert.True(isRefused);
    }

    [Fact]
    public void The_ten_most_recent_players_are_remembered_with_their_latest_names()
    {
        // Records the ids 0 to 11, of which the last ten, 2 to 11, remain. Recording 5 again moves
        // it to the end with its new name instead of adding a second entry, so nobody else drops
        // out.
        for (var i = 0; i < 12; i++)
            Socials.RecordInteractionWithUser($"{i}", "Somebody");
        Socials.RecordInteractionWithUser("5", "Momo");
        Assert.Equal(["2", "3", "4", "6", "7", "8", "9", "10", "11", "5"],
            Socials.RecentUsersList.recentUsers.Select(user => user.userID));
        Assert.Equal("Momo", Socials.RecentUsersList.recentUsers[^1].displayName);
    }
}
