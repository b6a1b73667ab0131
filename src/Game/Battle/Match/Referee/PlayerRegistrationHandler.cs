using Korvu.Game.Battle.Network;
using Korvu.Realtime;

namespace Varnkit;

/// <summary>Lets the players in, takes their starting hands and starts the match.</summary>
public class PlayerRegistrationHandler(MasterServerManager server) : ServerHandler(server)
{
    const int Deck = (int)GameZonesEnum.Deck, Hand = (int)GameZonesEnum.Hand;

    readonly HashSet<int> ready = [];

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
            message = Read<RegisterPlayerMessage>(data);
        }
        catch (FormatException)
        {
            Log.Warning("PlayerRegistrationHandler: OnRegisterPlayer - Message not deserialized properly, contents are empty");
            return;
        }
        // The object is the one that the server has made for that device.
        if (State.GetPlayer(message.viewID) is not null || State.players.Count == 2
            || GameplayService.gameState.GetPlayer(message.viewID) is not { } known || !known.BelongsTo(sender))
            return;

        var player = new PlayerInfo(State.environment, known.player, known.playerInfo)
        {
            korvPower = Korvu.Game.PlayerData.AbilityService.instance.CreateRuntimePower(message.korvuPowerID),
        };
        player.SetUp(withSharedZones: false);
        foreach (var condition in server.GetGameProperties.endGameConditions)
            Watch(player, condition);
        // The tutorial's and the computer's decks follow no rules.
        foreach (var card in NetworkingService.Client.OfflineMode ? message.deck : RegisteredDeck.Admit(message.deck, known.korvuData, State.environment))
            player.CreateCardAndAddToDeck(card);
        State.players[message.viewID] = player;
        if (State.players.Count == 2)
            server.GameReady();
    }

    public virtual void OnStartingHandSelected(object? data, int sender)
    {
        var message = Read<StartingHandSelectionMessage>(data);
        if (State.players.Count < 2 || State.GetPlayer(message.playerNetId) is not { } player || !player.BelongsTo(sender)
            || !MayStartWith(player, message.cardIds) || !ready.Add(message.playerNetId))
            return;
        new MoveSpecificCardsAction(Deck, Hand, GameActionTarget.CurrentPlayer, message.cardIds, _startingHand: true).Resolve(State, player, null, null, 0);
        if (NetworkingService.Client.OfflineMode)
            SetupAIHand(player);
        if (!ShouldStartGame())
            return;
        server.SetupGame();
        server.StartGame();
    }

    /// <summary>Deals the computer its cards: one more if the human begins, like every second player.</summary>
    public virtual void SetupAIHand(PlayerInfo player)
    {
        var computer = State.GetOppositePlayer(player.photonID)!;
        new ShuffleCardsAction { zoneId = Deck }.Resolve(State, computer, null, null, 0);
        var cards = MasterServerManager.Settings.NumStartingHandCards + (computer.photonID == server.currentPlayerID ? 0 : 1);
        new MoveCardsAction(Deck, Hand, GameActionTarget.CurrentPlayer, cards).Resolve(State, computer, null, null, 0);
    }

    public virtual bool ShouldStartGame() => NetworkingService.Client.OfflineMode || ready.Count == 2;

    public virtual void OnEndGame(object? data) => server.Forget();

    /// <summary>A deck that is too small for a full hand gives what it has.</summary>
    bool MayStartWith(PlayerInfo player, CardID[] cards)
    {
        var deck = player.deck.cards;
        return !ready.Contains(player.photonID)
            && (player.MayStartWith(cards, begins: player.photonID == server.currentPlayerID, MasterServerManager.Settings)
                || deck.Count <= MasterServerManager.Settings.NumStartingHandCards + 2 && cards.Length <= deck.Count);
    }

    void Watch(PlayerInfo player, EndGameCondition condition)
    {
        void Check()
        {
            if (condition.IsTrue(player))
                server.EndGame(player, condition.type);
        }

        if (condition is PlayerStatEndGameCondition stat)
            player.stats[stat.statId].onValueChanged += (_, _, _) => Check();
        else if (condition is CardsInZoneEndGameCondition zone)
            player.zones[zone.zoneId].onZoneChanged += _ => Check();
    }
}
