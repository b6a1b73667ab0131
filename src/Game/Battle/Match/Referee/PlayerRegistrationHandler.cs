using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Korvu.Records.Content;

namespace Varnkit;

/// <summary>Registers the players, receives their starting hands and starts the match.</summary>
public class PlayerRegistrationHandler(MasterServerManager server) : ServerHandler(server)
{
    const int Deck = (int)GameZonesEnum.Deck, Hand = (int)GameZonesEnum.Hand;

    /// <summary>
    /// The referee's copy of the match. <see cref="GameplayService.gameState"/> is the copy that this device shows.
    /// </summary>
    GameState State => server.gameState;

    public override void OnEvent(EventData data)
    {
        switch (data.Code)
        {
            case NetworkProtocol.RegisterPlayer:
                OnRegisterPlayer(data.Content, data.Sender);
                break;
            case NetworkProtocol.EndGame when data.Sender == NetworkingService.Client.Room?.MasterClient:
                OnEndGame(data.Content);
                break;
            case NetworkProtocol.StartingHandSelection:
                OnStartingHandSelected(data.Content, data.Sender);
                break;
        }
    }

    public virtual void OnRegisterPlayer(object? data, int sender)
    {
        RegisterPlayerMessage message;
        try
        {
            message = WireRecord.Read<RegisterPlayerMessage>(data);
        }
        catch (FormatException)
        {
            Log.Warning(
                "PlayerRegistrationHandler: OnRegisterPlayer - Message not deserialized properly, contents are empty");
            return;
        }
        if (State.GetPlayer(message.viewID) is not null || State.players.Count == 2
            || GameplayService.gameState.GetPlayer(message.viewID) is not { } shownPlayer
            || !shownPlayer.IsOnDevice(sender))
            return;

        var player = new PlayerInfo(State.environment, shownPlayer.player, shownPlayer.playerInfo)
        {
            korvPower = Korvu.Game.PlayerData.AbilityService.instance.CreateRuntimePower(message.korvuPowerID),
        };
        // Cards that break the rules for decks are left out. Offline they stay, because the decks of the tutorial and
        // of the computer may break these rules.
        server.match.Register(player, NetworkingService.Client.OfflineMode
            ? message.deck
            : MatchDeckCheck.SelectAllowedCards(
                message.deck, shownPlayer.korvuData, State.environment, GameTables.Shipped));
        if (State.players.Count == 2)
            NetworkingService.Client.RequestSeeds(count: 1);
    }

    public virtual void OnStartingHandSelected(object? data, int sender)
    {
        var message = WireRecord.Read<StartingHandSelectionMessage>(data);
        if (!server.match.TryDealStartingHand(sender, message))
            return;
        if (NetworkingService.Client.OfflineMode)
            SetupAIHand(State.GetPlayer(message.playerNetId)!);
        if (ShouldStartGame())
            NetworkingService.Client.RequestSeeds(count: 3);
    }

    public override void OnSeedsReceived(int[] seeds)
    {
        if (seeds is [var firstPlayerSeed])
        {
            server.FirstPlayerSeed = firstPlayerSeed;
            server.GameReady();
            return;
        }
        // seeds[0] is always the FirstPlayerSeed, which is only needed once.
        (server.DeckSeed, server.EffectSeed) = (seeds[1], seeds[2]);
        server.SetupGame();
        server.StartGame();
    }

    /// <param name="player">The human player, whose opponent is the computer.</param>
    public virtual void SetupAIHand(PlayerInfo player)
    {
        var computer = State.GetOppositePlayer(player.photonID)!;
        new ShuffleCardsAction { zoneId = Deck }.Resolve(State, computer, card: null, intialCard: null, abilityID: 0);
        var cardCount = MasterServerManager.Settings.NumStartingHandCards
            + (computer.photonID == server.currentPlayerID ? 0 : 1);
        new MoveCardsAction(Deck, Hand, GameActionTarget.CurrentPlayer, cardCount)
            .Resolve(State, computer, card: null, intialCard: null, abilityID: 0);
    }

    public virtual bool ShouldStartGame() => NetworkingService.Client.OfflineMode || server.match.AreStartingHandsDealt;

    public virtual void OnEndGame(object? data) => server.ResetMatch();
}
