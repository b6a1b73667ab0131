using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Flow;
using Korvu.Realtime;
using Korvu.Records.Calls;

namespace Korvu.Game.Screens.Social;

static class SocialExhibits
{
    /// <summary>The seconds between two updates of a player's state. Real games send them at the same rate.</summary>
    const double TimeBetweenNews = 30;

    /// <summary>The seconds until all lists are open.</summary>
    const double Unfolding = 2;

    /// <summary>
    /// Friends in every state, a sent and a received request, and a player in each of the other lists.
    /// </summary>
    [Exhibit("friends")]
    static void Friends(RunningGame game)
    {
        (string Name, FriendGameState State)[] people =
            [("Sable#12", FriendGameState.InMenus), ("Otto#4", FriendGameState.InGame),
                ("Mochi#31", FriendGameState.Busy), ("Tofu#7", FriendGameState.Offline)];
        var friends = people.Select(friend => (Line: Meet(friend.Name), friend.State)).ToList();
        foreach (var (line, _) in friends)
        {
            Ask(line, game.Player);
            Ask(game.Player, line);
        }
        Ask(Meet("Domino#8"), game.Player);
        Ask(game.Player, Meet("Old Tom#77"));
        Run(game.Player, AzureFunctionKeys.BlockPlayer, Meet("Cat person#2").Session!.PlayerId);
        GlobalCoroutine.StartGlobalCoroutine(TellNews());

        var socials = Service.Get<SocialsService>();
        socials.RecordInteractionWithUser("1", "Yesterday#1");
        socials.SyncSocials();
        game.StepUntil(
            () => socials.BlockList.blockList.Count > 0 && ServerService.User.Friends.Count == friends.Count + 2);
        FSM_Hub.FSM.ChangeState("Social");

        BackendConnection Meet(string name)
        {
            var line = game.Player.CreateForAnotherPlayer();
            Task.Run(async () =>
            {
                await line.CallAsync(new SignInWithDevice("The device of " + name, CreateAccount: true));
                await line.CallAsync(new SetDisplayName(name));
            }).Wait();
            return line;
        }

        IEnumerator TellNews()
        {
            while (true)
            {
                foreach (var (line, state) in friends)
                    Run(line, AzureFunctionKeys.UpdateGameStatus, (int)state);
                yield return Wait.Seconds(TimeBetweenNews);
            }
        }
    }

    /// <summary>The side panel with one of the friends.</summary>
    [Exhibit("friend")]
    static void Friend(RunningGame game)
    {
        Friends(game);
        // The side panel closes while the lists still move.
        var opened = game.World.Clock.Now;
        game.StepUntil(() => game.World.Clock.Now - opened > Unfolding);
        game.World.FindAll<UI_Social_FriendEntry>().First().UI_OnEntryPressed();
    }

    static void Ask(BackendConnection one, BackendConnection other) =>
        Run(one, AzureFunctionKeys.SendFriendRequest, other.Session!.PlayerId);

    static void Run(BackendConnection player, string function, object parameter) =>
        player.TryCallFunctionAsync(function, parameter).Wait();
}
