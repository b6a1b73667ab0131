using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Decks;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Popups;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server;
using Korvu.Server.PlayFab;

namespace Korvu.Game.Tests.Backend;

/// <summary>One account on several devices.</summary>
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
        using var game = StartWithDeck(out var korvu);
        using var other = OtherDevice();
        AddDeck(other, new() { DeckID = 2, kavomariID = korvu, name = "Theirs" });

        var mine = CardService.instance.CreateNewDeck(korvu, addCards: false);
        mine.name = "Mine";
        Assert.True(game.Play(CardService.instance.AddNewDeckToData(mine)));

        Assert.Equal([(1, "Deck 1"), (2, "Theirs"), (3, "Mine")],
            StoredDecks(other).Select(deck => (deck.DeckID, deck.name)));
        Assert.Equal([1, 2, 3], CardService.instance.userDecks.Select(deck => deck.id));
        Assert.Equal(3, mine.id);
    }

    /// <summary>
    /// A device may receive the deck before it knows the creature, because it reads its creatures only after they have
    /// changed.
    /// </summary>
    [Fact]
    public void A_device_keeps_the_deck_of_a_creature_that_another_has_recruited()
    {
        using var game = StartWithDeck(out var korvu);
        using var other = OtherDevice();
        game.Play(other.CallAsync(new GrantCurrency(VirtualCurrencies.Zozove, 10_000)));
        AddDeck(other, new() { DeckID = 2, kavomariID = game.Play(other.CreateFirstCreatureAsync()), name = "Theirs" });
        game.Play(ServerService.User.FetchPlayerData());

        MakeDeck();
        MakeDeck();
        Assert.True(game.Play(KorvuService.instance.UpdateKorvuName(new(KorvuService.instance.GetFullKorvuItemFromInventory(korvu)!) { name = "Biscuit" })));
        MakeDeck();

        Assert.Equal(["Deck 1", "Theirs", "Deck 2", "Deck 4", "Deck 5"], StoredDecks(other).Select(deck => deck.name));
        Assert.Equal([1, 2, 3, 4, 5], CardService.instance.userDecks.Select(deck => deck.id));

        void MakeDeck() =>
            Assert.True(game.Play(CardService.instance.AddNewDeckToData(CardService.instance.CreateNewDeck(
                korvu, addCards: false))));
    }

    [Fact]
    public void A_new_deck_does_not_replace_one_that_another_device_has_just_made()
    {
        using var game = StartWithDeck(out var korvu);
        using var other = OtherDevice();
        game.PlayUntil(static () => GameFSM.FSMReady && GameFSM.FSM.CurrentStatePath.EndsWith("MainMenu"));
        var mine = CardService.instance.CreateNewDeck(korvu, addCards: true);
        FSM_Hub.FSM.ChangeState("DeckSelection");
        FSM_Hub.FSM.ChangeState("DeckBuilding", mine);
        AddDeck(other, new() { DeckID = mine.id, kavomariID = korvu, name = "Theirs" });
        Assert.True(game.Play(ServerService.RefreshPlayer()));

        var panels = Service.Get<UIPanelService>();
        panels.GetPanel<PNL_DeckBuilding>().Object.GetInChildren<DeckBuilding_DeckCreationCardSelectionManager>()!.OnSaveButtonPressed();
        panels.GetPanel<PNL_YesNoPopup>().OnYesButtonPressed();
        game.PlayUntil(static () => CardService.instance.userDecks.Count == 3);

        Assert.Equal(["Deck 1", "Theirs", "Deck 2"], StoredDecks(other).Select(deck => deck.name));
    }

    /// <summary>If no deck was saved, the game creates the first one.</summary>
    HeadlessGame StartWithDeck(out int korvu)
    {
        var game = new HeadlessGame(server, Path.Combine(devices.FullName, "old"), hasCreature: true);
        game.PlayUntil(static () => CardService.instance.userDecks.Count == 1);
        korvu = CardService.instance.userDecks[0].kavomariID;
        return game;
    }

    /// <summary>Another device on which the same player is signed in.</summary>
    BackendConnection OtherDevice() => new(server.Address) { Session = Accounts.PlayFabAuthenticationContext.Session };

    static List<PlayfabDeck> StoredDecks(BackendConnection device) => RecordJson.Read<UserDecksOwnedData>(
        Task.Run(() =>
            device.CallAsync(new GetPlayerData([UserDataKeys.OwnedDecksKey]))).Result.Values.Single()).allOwnedDecks;

    static void AddDeck(BackendConnection device, PlayfabDeck deck)
    {
        var decks = StoredDecks(device);
        Task.Run(() => device.TryCallFunctionAsync(AzureFunctionKeys.UpdateDecksData, decks.Append(deck))).Wait();
        Assert.Equal(decks.Count + 1, StoredDecks(device).Count);
    }

    [Fact]
    public void A_first_deck_that_could_not_be_saved_is_saved_when_the_server_is_back()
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
    public void The_game_uses_the_servers_clock()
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
            Assert.Equal(LocIDs.EmailSignin_AccountAlreadyLinked,
                (int)game.Play(Accounts.LinkService(LinkingServices.PlayFab, Details)).Warning);
        }
        using (var game = Start("new"))
        {
            // The account is chosen in the menu, which a new player reaches only after meeting a first creature.
            game.MeetFirstCreature();
            other = Me;
            Assert.NotEqual(momo, other);
            Assert.Equal(LocIDs.EmailSignin_EmailAlreadyTaken,
                (int)game.Play(Accounts.LinkService(LinkingServices.PlayFab, Details)).Warning);

            // If signing in fails, the player keeps the current account.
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
        Assert.DoesNotContain(Details.password,
            string.Concat(devices.EnumerateFiles("*", SearchOption.AllDirectories)
                .Select(file => File.ReadAllText(file.FullName))));
    }
}
