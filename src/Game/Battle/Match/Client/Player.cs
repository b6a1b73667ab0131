using Korvu.Game.Battle.Network;
using Korvu.Realtime;

namespace Korvu.Gameplay;

/// <summary>Represents one of the two players in a match.</summary>
public partial class Player : Component, INetworkedPlayer
{
    NetworkObject view = null!;

    public bool isHuman { get; set; }

    public event Action? OnPlayerDestroyed;

    public Action<IBoardCreature, IBoardCreature>? OnAttacking;

    public Action? OnPowerUsed;
    public event Action<StartTurnMessage>? OnTurnStarted;
    public event Action<EndTurnMessage>? OnTurnEnded;

    public int viewID => view.ViewId;

    public bool belongsToThisDevice => view.Owner == NetworkingService.Client.LocalPlayer?.ActorNumber;

    protected static GameState State => GameplayService.gameState;

    protected static IBattleScreen Screen => GameplayService.Screen;

    static NetworkingService Network => GameplayService.networkingService;

    /// <summary>Adds the player to this device's copy of the match.</summary>
    public virtual void OnInstantiate(RoomMember owner, NetworkObject networkObject)
    {
        view = networkObject;
        Object.Name = $"{owner.NickName} {viewID}";
        var message = new InstantiateMessage();
        message.DeseralizeData(networkObject.Data[0]);
        var info = new PlayerInfo(State.environment, this, owner);
        State.players[viewID] = info;
        var isHumanOnThisDevice = belongsToThisDevice && isHuman;
        if (isHumanOnThisDevice)
            State.currentPlayer = info;
        else
            State.currentOpponent = info;

        if (isHuman)
            FillPlayerInfo(info, owner.NickName, message);
        else if (GameplayService.PlayerData.SelectedMaster >= 0)
            GameplayService.PlayerData.SetCurrentOpponentToSelectedAIMaster();
        else
        {
            info.korvPower = State.currentPlayer?.korvPower;
            GameplayService.Instance!.SetUpRandomAIOpponent();
        }
        if (isHuman && !isHumanOnThisDevice)
            GameplayService.PlayerData.RecordInteractionWithUser(owner.UserId, owner.NickName);

        if (isHumanOnThisDevice)
            Screen.SetPlayerCardBacks(info.cardBackId);
        else
            Screen.SetOpponentCardBacks(info.cardBackId);
        Screen.SetUpHero(info, isHumanOnThisDevice);
        if (!isHumanOnThisDevice && info.playerName.Length > 0)
            Screen.SetOpponentNameAction?.Invoke(info.playerName);
        Network.OnRegisterPlayers += RegisterPlayer;
        Network.PhotonPlayerInstantiated();
    }

    public virtual void OnStartGame(StartGameMessage msg) { }

    public virtual void OnStartTurn(StartTurnMessage msg) => OnTurnStarted?.Invoke(msg);

    public virtual void OnEndTurn(EndTurnMessage msg) => OnTurnEnded?.Invoke(msg);

    public virtual void OnEndGame(EndGameMessage msg) { }

    public void RegisterPlayer()
    {
        if (belongsToThisDevice)
            RegisterWithServer();
    }

    /// <summary>Sends the player's deck to the referee.</summary>
    public void RegisterWithServer()
    {
        var info = State.GetPlayer(viewID)!;
        Send(NetworkProtocol.RegisterPlayer, new RegisterPlayerMessage
        {
            viewID = viewID,
            isHuman = isHuman,
            deck = [.. GetDeckCardIds()],
            korvuPowerID = info.korvPower?.korvuPowerID ?? 0,
            cardBackId = info.cardBackId,
        });
    }

    public void DestroyPlayerObject()
    {
        if (!this.IsAlive())
            return;
        NetworkingService.Client.DestroyNetworkObject(viewID);
        Object.DestroyNow();
    }

    protected override void OnDestroy() => OnPlayerDestroyed?.Invoke();

    static void FillPlayerInfo(PlayerInfo info, string name, InstantiateMessage message)
    {
        info.playerName = name;
        info.korvPower = AbilityService.instance.CreateRuntimePower(message.korvuPowerID);
        info.korvuData = GameplayService.PlayerData.GetAppearance(message.korvuID);
        info.cardBackId = message.cardBackId;
    }

    IEnumerable<CardID> GetDeckCardIds()
    {
        if ((isHuman ? GameplayService.PlayerData.CurrentPlayerDeck : GameplayService.PlayerData.aiDeck) is { } deck)
            return deck.cards.SelectMany(entry => Enumerable.Repeat(entry.id, entry.amount));
        var randomCardCount =
            isHuman ? 0 : Game.Battle.Match.SettingsManager.Instance.GameInteractionSettings.MaxNumCardsInDeck;
        return Enumerable.Range(0, randomCardCount).Select(_ => CardService.instance.GetRandomCardId());
    }

    static void Send(byte eventType, SeralizedMessage message) =>
        GameNetworkClient.Instance!.RaiseNetworkEvent(
            actorID: null, eventType, ReceiverGroup.MasterClient, message.SeralizeData());
}
