/*
 * Numbers the events of a match and tells which of them may come from the referee alone. Requests
 * and announcements have separate codes: `MoveCard` (9) is answered by `CardMoved` (10), and
 * `SendKorvuPower` (22) by `ActivateKorvuPower` (15). The numbers travel over the network, so both
 * ends must agree on them.
 */
namespace Varnkit;

/// <summary>
/// The codes of the events in a match. A player requests an action with <see cref="MoveCard"/>,
/// <see cref="FightPlayer"/>, <see cref="FightCreature"/>, <see cref="SendKorvuPower"/> or <see cref="StopTurn"/>, and
/// the referee announces the action with another event.
/// </summary>
public static class NetworkProtocol
{
    public const byte RegisterPlayer = 1;
    public const byte StartGame = 2;
    public const byte EndGame = 3;
    public const byte StartTurn = 4;
    public const byte EndTurn = 5;
    public const byte StopTurn = 6;
    public const byte ServerPlayerState = 7;
    public const byte ClientPlayerState = 8;
    public const byte MoveCard = 9;
    public const byte CardMoved = 10;
    public const byte FightPlayer = 11;
    public const byte FightCreature = 12;
    public const byte PlayerAttacked = 13;
    public const byte CreatureAttacked = 14;
    public const byte ActivateKorvuPower = 15;
    public const byte SendChatTextMessage = 16;
    public const byte BroadcastChatTextMessage = 17;
    public const byte PlayerDrewCards = 18;
    public const byte OpponentDrewCards = 19;
    public const byte RematchReadyUp = 20;
    public const byte SendEmote = 21;
    public const byte SendKorvuPower = 22;
    public const byte StartingHandSelection = 23;
    public const byte GameReady = 24;
    public const byte GamePause = 25;
    public const byte OnChallengeAccepted = 26;
    public const byte OnChallengeDeclined = 27;
    public const byte OnClientLoadedIntoMatch = 28;
    public const byte FailedToDrawCard = 29;
    public const byte TurnNearlyOver = 30;
    public const byte RequestEndTurn = 31;
    public const byte ServerPlayerResign = 32;
    public const byte ClientPlayerResign = 33;
    public const byte PlayerNameMessage = 34;

    /// <summary>
    /// Works from a fixed list, so a code that is not listed gives false, including unknown numbers
    /// such as 35. A new event that belongs to the referee has to be added here as well. For
    /// example, `CardMoved` (10) gives true and `MoveCard` (9) gives false.
    /// </summary>
    public static bool OnlyRefereeSends(byte code) =>
        code is StartGame or EndGame or StartTurn or EndTurn or ClientPlayerState or CardMoved
        or PlayerAttacked or CreatureAttacked or ActivateKorvuPower or PlayerDrewCards or OpponentDrewCards
        or GameReady or GamePause or FailedToDrawCard or TurnNearlyOver or RequestEndTurn or ClientPlayerResign;
}
