/*
 * Translates callbacks from the client's player and that player's board into events on the
 * EventManager, where the tutorial's continue sources listen. The constructor subscribes four
 * handlers and Dispose removes the same four. A played card or a fighter's attack raises a general
 * event first and then a narrower one, so a listener can choose how specific it wants to be.
 */
using Korvu.FTUE.Events;
using Quorvell.Events;

namespace Korvu.Game.Tutorial.Blackboards;

/// <summary>Raises events for the tutorial when the player acts in the match.</summary>
public sealed class MatchFTUEEvents : IDisposable
{
    /// <summary>
    /// Kept with the player so that Dispose detaches from the very objects to which the constructor
    /// attached, even if the blackboard has changed since.
    /// </summary>
    readonly RuntimeZone playerBoard;
    readonly Player player;

    public MatchFTUEEvents(GameplayBlackboard board)
    {
        this.board = board;
        (player, playerBoard) = ((Player)board.clientPlayer.player, board.clientPlayer.board);
        player.OnTurnEnded += OnTurnEnded;
        player.OnAttacking += OnAttacking;
        player.OnPowerUsed += OnPowerUsed;
        playerBoard.onCardAdded += OnCardAdded;
    }

    public GameplayBlackboard board { get; }

    public void Dispose()
    {
        player.OnTurnEnded -= OnTurnEnded;
        player.OnAttacking -= OnAttacking;
        player.OnPowerUsed -= OnPowerUsed;
        playerBoard.onCardAdded -= OnCardAdded;
    }

    void OnTurnEnded(EndTurnMessage message) => EventManager.Fire(this, new PlayerTurnEndedEvent());

    void OnPowerUsed() => EventManager.Fire(this, new PlayerUsedKorvuPower());

    void OnCardAdded(RuntimeCard card)
    {
        // Every played card comes to the board first, even a spell or a weapon.
        EventManager.Fire(this, new PlayerPlayedCardEvent(card));
        // A card of any other type raises only the general event above.
        switch (card.cardType)
        {
            case CardTypesEnum.Fighter: EventManager.Fire(this, new PlayerPlayedFighterEvent(card)); break;
            case CardTypesEnum.Weapon: EventManager.Fire(this, new PlayerPlayedWeaponEvent(card)); break;
            case CardTypesEnum.Spell: EventManager.Fire(this, new PlayerPlayedSpellEvent(card)); break;
            case CardTypesEnum.Secret: EventManager.Fire(this, new PlayerPlayedSecretEvent(card)); break;
        }
    }

    void OnAttacking(IBoardCreature attackingCreature, IBoardCreature attackedCreature)
    {
        // Avatars are board creatures too, so attacks by and on the players themselves arrive here
        // as well.
        var (attacker, target) = ((BoardCreature)attackingCreature, (BoardCreature)attackedCreature);
        var isTargetAvatar = target is PlayerAvatar;
        // An attack by the avatar is a weapon attack. It has no general event: exactly one of the
        // two below is raised, depending on the target.
        if (attacker is PlayerAvatar)
        {
            if (isTargetAvatar)
                EventManager.Fire(this, new PlayerWeaponAttackedEnemy(attacker, target));
            else
                EventManager.Fire(this, new PlayerWeaponAttackedCard(attacker, target));
        }
        else if (attacker.card?.cardType == CardTypesEnum.Fighter)
        {
            // FighterAttackContinueSource listens for this event and so accepts both the avatar
            // and a creature as the target. Attackers that are neither avatar nor fighter raise
            // nothing.
            EventManager.Fire(this, new PlayerFighterAttacked(attacker, target));
            if (isTargetAvatar)
                EventManager.Fire(this, new PlayerFighterAttackedEnemy(attacker, target));
            else
                EventManager.Fire(this, new PlayerFighterAttackedCard(attacker, target));
        }
    }
}
