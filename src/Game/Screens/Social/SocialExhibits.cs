/*
 * Prepares the social page with sample players for the showroom. OpenFriendsPage signs in extra
 * accounts on copies of the game's connection and lets them exchange requests with the player
 * through server functions. It then syncs, steps the game until the data has arrived, and opens
 * the page. OpenFriendSidePanel builds on this and presses the first friend entry.
 */
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Flow;
using Korvu.Realtime;
using Korvu.Records.Calls;

namespace Korvu.Game.Screens.Social;

static class SocialExhibits
{
    const double SecondsBetweenStateUpdates = 30, ListOpeningSeconds = 2;

    [Exhibit("friends")]
    static void OpenFriendsPage(RunningGame game)
    {
        (string Name, FriendGameState State)[] friendStates =
            [("Sable#12", FriendGameState.InMenus), ("Otto#4", FriendGameState.InGame),
                ("Mochi#31", FriendGameState.Busy), ("Tofu#7", FriendGameState.Offline)];
        var friends = friendStates.Select(friend => (Connection: CreatePlayer(friend.Name), friend.State)).ToList();
        // A request in each direction makes the two players confirmed friends, so no separate
        // accept call is needed.
        foreach (var (connection, _) in friends)
        {
            SendFriendRequest(connection, game.PlayerConnection);
            SendFriendRequest(game.PlayerConnection, connection);
        }
        // One request is received and one is sent, which shows both forms of the request entry.
        // Both count in User.Friends, so the wait below ends at 4 + 2 = 6.
        const int unansweredRequestCount = 2;
        SendFriendRequest(CreatePlayer("Domino#8"), game.PlayerConnection);
        SendFriendRequest(game.PlayerConnection, CreatePlayer("Old Tom#77"));
        RunFunction(game.PlayerConnection, AzureFunctionKeys.BlockPlayer,
            CreatePlayer("Cat person#2").Session!.PlayerId);
        GlobalCoroutine.StartGlobalCoroutine(UpdateFriendStates());

        var socials = Service.Get<SocialsService>();
        socials.RecordInteractionWithUser(_userID: "1", "Yesterday#1");
        socials.SyncSocials();
        // The page opens only when both the block list and the friends have arrived, so that it
        // doesn't show half-filled lists.
        game.StepUntil(() => socials.BlockList.blockList.Count > 0
            && ServerService.User.Friends.Count == friends.Count + unansweredRequestCount);
        FSM_Hub.FSM.ChangeState("Social");

        BackendConnection CreatePlayer(string name)
        {
            var connection = game.PlayerConnection.CreateSignedOutCopy();
            Task.Run(async () =>
            {
                // Signing in comes first, because the name belongs to the signed-in account and
                // the callers need the Session it creates. The device text contains the name, so
                // each sample player gets a separate account.
                await connection.CallAsync(new SignInWithDevice("The device of " + name, CreateAccount: true));
                await connection.CallAsync(new SetDisplayName(name));
            }).Wait();
            return connection;
        }

        // Without regular updates, the server shows the friends as offline.
        IEnumerator UpdateFriendStates()
        {
            while (true)
            {
                // The first pass runs before the first wait, so the states are sent as soon as the
                // coroutine starts.
                foreach (var (connection, state) in friends)
                    RunFunction(connection, AzureFunctionKeys.UpdateGameStatus, (int)state);
                yield return Wait.Seconds(SecondsBetweenStateUpdates);
            }
        }
    }

    [Exhibit("friend")]
    static void OpenFriendSidePanel(RunningGame game)
    {
        OpenFriendsPage(game);
        // Wait until the lists are open, because opening them closes the side panel.
        var openedAt = game.World.Clock.Now;
        game.StepUntil(() => game.World.Clock.Now - openedAt > ListOpeningSeconds);
        game.World.FindAll<UI_Social_FriendEntry>().First().UI_OnEntryPressed();
    }

    /// <summary>
    /// Both connections must be signed in: the sender to call the function, the receiver because
    /// its Session supplies the player id.
    /// </summary>
    static void SendFriendRequest(BackendConnection sender, BackendConnection receiver) =>
        RunFunction(sender, AzureFunctionKeys.SendFriendRequest, receiver.Session!.PlayerId);

    static void RunFunction(BackendConnection player, string functionName, object parameter) =>
        player.TryCallFunctionAsync(functionName, parameter).Wait();
}
