namespace Korvu.FTUE.Events;

public readonly struct PlayerTurnEndedEvent;
public readonly struct PlayerUsedKorvuPower;
public readonly struct PlayerCompletedPostBattleResults;

/// <summary>Raised for each played card, before the event for the card's type.</summary>
public readonly record struct PlayerPlayedCardEvent(RuntimeCard card);
public readonly record struct PlayerPlayedFighterEvent(RuntimeCard card);
public readonly record struct PlayerPlayedWeaponEvent(RuntimeCard card);
public readonly record struct PlayerPlayedSpellEvent(RuntimeCard card);
public readonly record struct PlayerPlayedSecretEvent(RuntimeCard card);

/// <summary>
/// Raised for each attack by a fighter. Another event then says whether the target was a card or the enemy's hero.
/// </summary>
public readonly record struct PlayerFighterAttacked(BoardCreature attacker, BoardCreature attacked);
public readonly record struct PlayerFighterAttackedCard(BoardCreature attacker, BoardCreature attacked);
public readonly record struct PlayerFighterAttackedEnemy(BoardCreature attacker, BoardCreature attacked);
public readonly record struct PlayerWeaponAttackedCard(BoardCreature attacker, BoardCreature attacked);
public readonly record struct PlayerWeaponAttackedEnemy(BoardCreature attacker, BoardCreature attacked);

public readonly record struct PlayerPreviewedHandCard(RuntimeCard runTimeCard);
public readonly record struct PlayerPreviewedBoardCreature(RuntimeCard runTimeCard);
public readonly record struct PlayerPreviewedKorvuPower(RuntimeCard runTimeCard);

public readonly struct KorvuRevealedEvent;
public readonly struct TraitsViewedEvent;
public readonly struct KorvPowersViewedEvent;
