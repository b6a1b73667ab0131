// What the tutorial waits for: the player did, or saw, what a step asked for.
namespace Korvu.FTUE.Events;

public readonly struct PlayerTurnEndedEvent;
public readonly struct PlayerUsedKorvuPower;
public readonly struct PlayerCompletedPostBattleResults;

// Creature creation
public readonly struct KorvuRevealedEvent;
public readonly struct TraitsViewedEvent;
public readonly struct KorvPowersViewedEvent;
