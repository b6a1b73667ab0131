/*
 * Checks that a player's account and decks stay intact across several devices, lost calls and
 * sign-ins. All devices share one temporary server, and a device is simply a folder of its own.
 * The deck tests run one real game and imitate the second device with a bare BackendConnection
 * that uses the same session. Through it they change the stored decks behind the game's back and
 * read what the server really holds. The sign-in test instead starts one game after another on two
 * folders.
 */
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Decks;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Popups;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server;
using Korvu.Server.PlayFab;

namespace Korvu.Game.Tests.Backend;

public sealed class AccountTests : IDisposable
{
    const string FirstDeviceName = "old", SecondDeviceName = "new";

    static readonly UserSigninDetails SignInDetails = new("momo@example.org", "biscuits for all");

    readonly TemporaryServer server = new();
    readonly DirectoryInfo devicesFolder = Directory.CreateTempSubdirectory("korvu-devices-");

    public void Dispose()
    {
        server.Dispose();
        devicesFolder.Delete(recursive: true);
    }

    /// <summary>
    /// The same device name leads to the same folder, so a later game finds what an earlier one has
    /// stored there.
    /// </summary>
    HeadlessGame StartGame(string deviceName, bool playerHasKorvu = false) =>
        new(server, Path.Combine(devicesFolder.FullName, deviceName), playerHasKorvu: playerHasKorvu);

    static string PlayerId => ServerService.User.UserData.UserMasterId;

    static PlayFabAuthenticationAdapter Authentication => ServerService.Server.Authentication;

    [Fact]
    public void Two_devices_of_one_player_keep_each_others_decks()
    {
        using var game = StartGameWithDeck(out var korvuId);
        using var otherDevice = ConnectOtherDevice();
        // From here on the server has a deck 2 of which CardService knows nothing.
        AddDeck(otherDevice, new() { DeckID = 2, kavomariID = korvuId, name = "Other device" });
        // Some screens fetch the player's data without updating the decks in CardService.
        game.Wait(ServerService.User.FetchPlayerData());

        var newDeck = CardService.instance.CreateNewDeck(korvuId, addCards: false);
        newDeck.name = "This device";
        Assert.True(game.Wait(CardService.instance.AddNewDeckToData(newDeck)));

        Assert.Equal([(1, "Deck 1"), (2, "Other device"), (3, "This device")],
            ReadStoredDecks(otherDevice).Select(deck => (deck.DeckID, deck.name)));
        Assert.Equal([1, 2, 3], CardService.instance.userDecks.Select(deck => deck.id));
        // The caller's own object must carry the final id too, since id 2 was already taken on the
        // server.
        Assert.Equal(3, newDeck.id);
    }

    [Fact]
    public void A_deck_is_kept_although_the_game_does_not_know_its_Korvu_yet()
    {
        using var game = StartGameWithDeck(out var korvuId);
        using var otherDevice = ConnectOtherDevice();
        game.Wait(otherDevice.CallAsync(new GrantCurrency(VirtualCurrencies.Zozove, 10_000)));
        var unknownKorvuId = game.Wait(otherDevice.CreateKorvuAsync());
        AddDeck(otherDevice, new() { DeckID = 2, kavomariID = unknownKorvuId, name = "Other device" });

        // The first of these is named "Deck 2", because the game learns of the other device's deck only when it saves.
        CreateDeck();
        CreateDeck();
        game.Wait(ServerService.User.FetchPlayerData());
        // Renaming any Korvu makes KorvuService notice the other device's Korvu, which FetchPlayerData has fetched.
        Assert.True(game.Wait(KorvuService.instance.UpdateKorvuName(
            new(KorvuService.instance.GetFullKorvuItemFromInventory(korvuId)!) { name = "Biscuit" })));
        // The first two decks were made while KorvuService did not know the other Korvu, and this
        // one is made after it does, so both states are covered.
        CreateDeck();

        // "Deck 2" has the id 3 because its name was chosen before the save and its id during it.
        // After that save the game knows three decks, so the next one gets 4 for both.
        Assert.Equal([(1, "Deck 1"), (2, "Other device"), (3, "Deck 2"), (4, "Deck 4"), (5, "Deck 5")],
            ReadStoredDecks(otherDevice).Select(deck => (deck.DeckID, deck.name)));
        Assert.Equal([1, 2, 3, 4, 5], CardService.instance.userDecks.Select(deck => deck.id));

        // Each call creates a deck and waits until it is saved, so the next deck already starts
        // from the merged list.
        void CreateDeck() =>
            Assert.True(game.Wait(CardService.instance.AddNewDeckToData(CardService.instance.CreateNewDeck(
                korvuId, addCards: false))));
    }

    [Fact]
    public void A_new_deck_does_not_replace_a_deck_that_another_device_has_just_created()
    {
        using var game = StartGameWithDeck(out var korvuId);
        using var otherDevice = ConnectOtherDevice();
        game.PlayUntil(static () => GameFSM.FSMReady && GameFSM.FSM.CurrentStatePath.EndsWith("MainMenu"));
        var newDeck = CardService.instance.CreateNewDeck(korvuId, addCards: true);
        FSM_Hub.FSM.ChangeState("DeckSelection");
        FSM_Hub.FSM.ChangeState("DeckBuilding", newDeck);
        // The other device takes the very id that the unsaved deck has in the open deck builder,
        // which forces the conflict.
        AddDeck(otherDevice, new() { DeckID = newDeck.id, kavomariID = korvuId, name = "Other device" });
        Assert.True(game.Wait(ServerService.TryRefreshPlayerData()));

        var panels = Service.Get<UIPanelService>();
        // The deck is saved the way a player does it, with the save button and then a yes in the
        // popup.
        panels.GetPanel<PNL_DeckBuilding>().Object
            .GetInChildren<DeckBuilding_DeckCreationCardSelectionManager>()!.OnSaveButtonPressed();
        panels.GetPanel<PNL_YesNoPopup>().OnYesButtonPressed();
        // Three decks mean that neither of the two with the same id has replaced the other.
        game.PlayUntil(static () => CardService.instance.userDecks.Count == 3);

        Assert.Equal(["Deck 1", "Other device", "Deck 2"], ReadStoredDecks(otherDevice).Select(deck => deck.name));
    }

    /// <summary>
    /// Waits until the game has a first deck, and returns the Korvu of that deck for use in further
    /// decks.
    /// </summary>
    HeadlessGame StartGameWithDeck(out int korvuId)
    {
        var game = StartGame(FirstDeviceName, playerHasKorvu: true);
        game.PlayUntil(static () => CardService.instance.userDecks.Count == 1);
        korvuId = CardService.instance.userDecks[0].kavomariID;
        return game;
    }

    /// <summary>
    /// Taking over the session makes the server see the same player. The game must therefore have
    /// signed in before this is called.
    /// </summary>
    BackendConnection ConnectOtherDevice() =>
        new(server.Address) { Session = Authentication.PlayFabAuthenticationContext.Session };

    static List<PlayfabDeck> ReadStoredDecks(BackendConnection connection)
    {
        // Task.Run keeps the call away from the test's synchronization context, so blocking on
        // Result cannot hold up its own continuation.
        var records = Task.Run(() => connection.CallAsync(new GetPlayerData([UserDataKeys.OwnedDecksKey]))).Result;
        // Only one key was requested, so there is exactly one record.
        return RecordJson.Read<UserDecksOwnedData>(records.Values.Single()).allOwnedDecks;
    }

    /// <summary>
    /// The server function receives the whole list of decks, so the stored decks are read first and
    /// sent again with the new one at the end. The count is checked afterwards, so that a failed
    /// setup shows up here and not as a puzzling result in a test.
    /// </summary>
    static void AddDeck(BackendConnection connection, PlayfabDeck deck)
    {
        var decks = ReadStoredDecks(connection);
        Task.Run(() => connection.TryCallFunctionAsync(AzureFunctionKeys.UpdateDecksData, decks.Append(deck))).Wait();
        Assert.Equal(decks.Count + 1, ReadStoredDecks(connection).Count);
    }

    [Fact]
    public void A_first_deck_that_could_not_be_saved_is_saved_when_the_server_is_reachable_again()
    {
        (server.Faults.AffectedCallName, server.Faults.Fault) = (AzureFunctionKeys.UpdateDecksData, Fault.CallLost);
        // The fault is set before the game starts, because the first deck is created and saved
        // without any action of the player.
        using var game = StartGame(FirstDeviceName, playerHasKorvu: true);
        game.Wait(ServerService.TryRefreshPlayerData());
        // A deck that was not saved must not be used as the current deck. The refresh after the
        // fault is cleared has to bring it about.
        Assert.Null(CardService.instance.CurrentPlayerDeck);
        server.Faults.Fault = Fault.None;
        game.Wait(ServerService.TryRefreshPlayerData());
        game.PlayUntil(static () => CardService.instance.CurrentPlayerDeck is not null);
    }

    [Fact]
    public void The_game_uses_the_servers_clock()
    {
        // The shift of three hours is larger than the hour of tolerance below, so a game that
        // ignored it would fall outside the range.
        server.Clock.Now += TimeSpan.FromHours(3);
        using var game = StartGame(FirstDeviceName);
        Assert.InRange(ServerService.Now - server.Clock.Now.UtcDateTime, TimeSpan.Zero, TimeSpan.FromHours(1));
    }

    [Fact]
    public void Several_devices_can_sign_in_with_an_email_address_and_do_not_store_the_password()
    {
        string momoId, newPlayerId;
        List<string> momoData;
        using (var game = StartGame(FirstDeviceName))
        {
            momoId = PlayerId;
            game.WaitForKorvuCreationScreen();
            // Kept for comparison: signing in on the other device must bring back exactly this
            // data.
            momoData = PlayerSnapshot.FromGame();
            Assert.True(game.Wait(ServerService.User.UpdateUserDisplayName("Momo")).Success);
            // Slow and AnswerLost are left out, because the server links the e-mail address despite these faults.
            foreach (var fault in Enum.GetValues<Fault>().Except([Fault.None, Fault.Slow, Fault.AnswerLost]))
            {
                server.Faults.Fault = fault;
                Assert.False(game.Wait(Authentication.LinkService(LinkingServices.PlayFab, SignInDetails)).Success);
            }
            server.Faults.Fault = Fault.None;
            // This also proves that the failed attempts above left nothing behind, because an
            // address that is already linked gives a warning, as the next call shows.
            Assert.True(game.Wait(Authentication.LinkService(LinkingServices.PlayFab, SignInDetails)).Success);
            Assert.Equal(LocIDs.EmailSignin_AccountAlreadyLinked,
                (int)game.Wait(Authentication.LinkService(LinkingServices.PlayFab, SignInDetails)).Warning);
        }
        using (var game = StartGame(SecondDeviceName))
        {
            game.WaitForKorvuCreationScreen();
            newPlayerId = PlayerId;
            // A device without stored data starts with a new anonymous player.
            Assert.NotEqual(momoId, newPlayerId);
            Assert.Equal(LocIDs.EmailSignin_EmailAlreadyTaken,
                (int)game.Wait(Authentication.LinkService(LinkingServices.PlayFab, SignInDetails)).Warning);

            // A wrong password and sign-ins without any details all have to fail, and none may
            // change who is signed in.
            foreach (var (authService, details) in new[]
            {
                (AuthenticationServices.PlayFab, new UserSigninDetails(SignInDetails.username, "a wild guess")),
                (AuthenticationServices.Google, default), (AuthenticationServices.Apple, default),
            })
                Assert.False(game.Wait(Authentication.SigninWithAuthenticator(authService, details)).Success);
            Assert.Equal((newPlayerId, newPlayerId), (PlayerId, Authentication.ActiveUser.UserMasterId));
            Assert.Equal(AuthenticationServices.Anonymous, Authentication.ActiveAuthService);

            var socials = Service.Get<SocialsService>();
            // The blocked user and the recent one belong to the new player and must disappear when
            // the account changes.
            socials.BlockList.AddUser(new PlayfabDataClasses.BlockedUsers.BlockedUser { userID = "Yuki" });
            socials.RecordInteractionWithUser("Taro", "Taro");
            var signedInName = "";
            // The handler is added before signing in, so the event cannot be missed. "Momo" is the
            // name given on the first device.
            ServerService.OnUserSignedIn += user => signedInName = user.UserData.DisplayNameAdjusted;
            Assert.True(game.Wait(Authentication.SigninWithAuthenticator(AuthenticationServices.PlayFab,
                SignInDetails)).Success);
            game.PlayUntil(() => signedInName == "Momo");
            Assert.False(socials.BlockList.ContainsUser("Yuki"));
            Assert.Empty(socials.RecentUsersList.recentUsers);
            Assert.Equal(momoId, PlayerId);
            Assert.Equal(momoData, PlayerSnapshot.FromGame());
        }
        // The second device is started again without signing in, so it must remember the account,
        // and logging out and in must lead back to it as well.
        using (var game = StartGame(SecondDeviceName))
        {
            Assert.Equal(momoId, PlayerId);
            var serverService = game.World.Find<ServerService>()!;
            serverService.Logout();
            game.Wait(serverService.Login());
            Assert.Equal(momoId, PlayerId);
        }
        // All games are closed by now, so the search also covers what they wrote while closing, on
        // both devices.
        Assert.DoesNotContain(SignInDetails.password,
            string.Concat(devicesFolder.EnumerateFiles("*", SearchOption.AllDirectories)
                .Select(file => File.ReadAllText(file.FullName))));
    }
}
