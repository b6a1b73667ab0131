using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server;
using Korvu.Server.PlayFab;

namespace Korvu.Game.Tests.Backend;

/// <summary>Who is signed in, on one device after the other.</summary>
public sealed class AccountTests : IDisposable
{
    static readonly UserSigninDetails Details = new("momo@example.org", "biscuits for all");

    readonly PrivateServer server = new();
    readonly DirectoryInfo devices = Directory.CreateTempSubdirectory("korvu-devices-");

    public void Dispose()
    {
        server.Dispose();
        devices.Delete(recursive: true);
    }

    HeadlessGame Start(string device) => new(server, Path.Combine(devices.FullName, device));

    static string Me => ServerService.User.UserData.UserMasterId;

    static PlayFabAuthenticationAdapter Accounts => ServerService.Server.Authentication;

    [Fact]
    public void Two_devices_of_one_player_keep_each_others_decks()
    {
        using var game = new HeadlessGame(server, Path.Combine(devices.FullName, "old"), hasCreature: true);
        // The first deck comes by itself where none has been saved.
        game.PlayUntil(static () => CardService.instance.userDecks.Count == 1);
        var korvu = CardService.instance.userDecks[0].kavomariID;
        using var other = new BackendConnection(server.Address) { Session = Accounts.PlayFabAuthenticationContext.Session };
        List<PlayfabDeck> Stored() => RecordJson.Read<UserDecksOwnedData>(
            game.Play(other.CallAsync(new GetPlayerData([UserDataKeys.OwnedDecksKey]))).Values.Single()).allOwnedDecks;
        game.Play(other.RunFunctionAsync(AzureFunctionKeys.UpdateDecksData, Stored().Append(new PlayfabDeck { DeckID = 2, kavomariID = korvu, name = "Theirs" })));

        var mine = CardService.instance.CreateNewDeck(korvu, addCards: false);
        mine.name = "Mine";
        Assert.True(game.Play(CardService.instance.AddNewDeckToData(mine)));

        Assert.Equal([(1, "Deck 1"), (2, "Theirs"), (3, "Mine")], Stored().Select(deck => (deck.DeckID, deck.name)));
        Assert.Equal([1, 2, 3], CardService.instance.userDecks.Select(deck => deck.id));
        Assert.Equal(3, mine.id);
    }

    [Fact]
    public void The_first_deck_that_could_not_be_saved_is_saved_when_the_server_is_there_again()
    {
        (server.Faults.Call, server.Faults.Fault) = (AzureFunctionKeys.UpdateDecksData, Fault.Unreachable);
        using var game = new HeadlessGame(server, Path.Combine(devices.FullName, "old"), hasCreature: true);
        game.Play(ServerService.RefreshPlayer());
        Assert.Null(CardService.instance.CurrentPlayerDeck);
        server.Faults.Fault = Fault.None;
        game.Play(ServerService.RefreshPlayer());
        game.PlayUntil(static () => CardService.instance.CurrentPlayerDeck is not null);
    }

    [Fact]
    public void The_game_goes_by_the_servers_clock()
    {
        server.Time.Now += TimeSpan.FromHours(3);
        using var game = Start("old");
        Assert.InRange(ServerService.Now - server.Time.Now.UtcDateTime, TimeSpan.Zero, TimeSpan.FromHours(1));
    }

    [Fact]
    public void An_account_with_an_address_opens_on_every_device_that_signed_in_to_it()
    {
        string momo, other;
        List<string> possessions;
        using (var game = Start("old"))
        {
            momo = Me;
            game.MeetFirstCreature();
            possessions = PlayerPicture.OfGame();
            Assert.True(game.Play(ServerService.User.UpdateUserDisplayName("Momo")).Success);
            foreach (var fault in Enum.GetValues<Fault>().Except([Fault.None, Fault.Slow, Fault.AnswerLost]))
            {
                server.Faults.Fault = fault;
                Assert.False(game.Play(Accounts.LinkService(LinkingServices.PlayFab, Details)).Success);
            }
            server.Faults.Fault = Fault.None;
            Assert.True(game.Play(Accounts.LinkService(LinkingServices.PlayFab, Details)).Success);
            Assert.Equal(LocIDs.EmailSignin_AccountAlreadyLinked, (int)game.Play(Accounts.LinkService(LinkingServices.PlayFab, Details)).Warning);
        }
        using (var game = Start("new"))
        {
            // The account is chosen in the menu, and the way there leads past a first creature.
            game.MeetFirstCreature();
            other = Me;
            Assert.NotEqual(momo, other);
            Assert.Equal(LocIDs.EmailSignin_EmailAlreadyTaken, (int)game.Play(Accounts.LinkService(LinkingServices.PlayFab, Details)).Warning);

            // Whoever fails to sign in stays who he was.
            foreach (var (service, details) in new[]
            {
                (AuthenticationServices.PlayFab, new UserSigninDetails(Details.username, "a wild guess")),
                (AuthenticationServices.Google, default), (AuthenticationServices.Apple, default),
            })
                Assert.False(game.Play(Accounts.SigninWithAuthenticator(service, details)).Success);
            Assert.Equal((other, other), (Me, Accounts.ActiveUser.UserMasterId));
            Assert.Equal(AuthenticationServices.Anonymous, Accounts.ActiveAuthService);

            var socials = Service.Get<SocialsService>();
            socials.BlockList.AddUser(new PlayfabDataClasses.BlockedUsers.BlockedUser { userID = "Yuki" });
            socials.RecordInteractionWithUser("Taro", "Taro");
            var announced = "";
            ServerService.OnUserSignedIn += user => announced = user.UserData.DisplayNameAdjusted;
            Assert.True(game.Play(Accounts.SigninWithAuthenticator(AuthenticationServices.PlayFab, Details)).Success);
            game.PlayUntil(() => announced == "Momo");
            Assert.False(socials.BlockList.ContainsUser("Yuki"));
            Assert.Empty(socials.RecentUsersList.recentUsers);
            Assert.Equal(momo, Me);
            Assert.Equal(possessions, PlayerPicture.OfGame());
        }
        using (var game = Start("new"))
        {
            Assert.Equal(momo, Me);
            var service = game.World.Find<ServerService>()!;
            service.Logout();
            game.Play(service.Login());
            Assert.Equal(momo, Me);
        }
        Assert.DoesNotContain(Details.password, string.Concat(devices.EnumerateFiles("*", SearchOption.AllDirectories).Select(file => File.ReadAllText(file.FullName))));
    }
}
