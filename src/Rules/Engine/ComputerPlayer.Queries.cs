using static Varnkit.EffectSolver;

namespace Varnkit;

// Finds the cards among which the computer chooses. The tutorial uses some of these methods as well.
public partial class ComputerPlayer
{
    const int AnyCard = -1;

    public RuntimeCard? GetWeaponCard() => computer.weapon;

    public List<RuntimeCard> GetCreatureCardsInHand() => GetHandCards(CardTypesEnum.Fighter);

    public List<RuntimeCard> GetSpellCardsInHand() => GetHandCards(CardTypesEnum.Spell);

    public List<RuntimeCard> GetWeaponCardsInHand() => GetHandCards(CardTypesEnum.Weapon);

    public List<RuntimeCard> GetBoardCreatures() => GetLivingFighters(computer);

    public RuntimeCard? GetPlayableBoardCreatureWithCardID(CardID cardID) =>
        GetBoardCreatures().Find(card => card.cardId == cardID && AttackOf(card) > 0);

    /// <summary>Picks an enemy fighter without Stealth.</summary>
    /// <param name="checkForGuardian">Whether to prefer a Guardian.</param>
    /// <param name="cardID">The id that the fighter's card must have, or -1 for any.</param>
    public RuntimeCard? GetOpponentCreature(bool checkForGuardian, int cardID)
    {
        var targets = GetEnemyFighters(cardID).FindAll(card => !card.HasKeyword(CardPassivesEnum.Stealth));
        return checkForGuardian && targets.Find(IsGuardian) is { } guardian ? guardian : PickRandom(targets);
    }

    // The following public methods are currently unused.

    public RuntimeCard? GetTargetOpponentCreature(int cardID)
    {
        var fighters = GetEnemyFighters(cardID);
        return PickRandom(fighters.FindAll(IsGuardian)) ?? PickRandom(fighters);
    }

    public bool OpponentHasProvokeCreatures() => GetLivingFighters(enemy).Exists(IsGuardian);

    public RuntimeCard? GetRandomCreature() => PickRandom(GetBoardCreatures());

    public int GetPlayerAttackingPower() =>
        GetBoardCreatures().Where(card => card.HasKeyword(CardPassivesEnum.Eager)).Sum(AttackOf);

    public int GetOpponentAttackingPower() => enemy.board.cards.Sum(AttackOf);

    List<RuntimeCard> GetHandCards(CardTypesEnum type) => computer.hand.cards.FindAll(card => card.cardType == type);

    List<RuntimeCard> GetEnemyFighters(int cardID) =>
        GetLivingFighters(enemy).FindAll(card => cardID == AnyCard || card.cardId.id == cardID);

    static List<RuntimeCard> GetLivingFighters(PlayerInfo player) =>
        player.board.cards.FindAll(card => card.life.effectiveValue > 0);

    static bool IsGuardian(RuntimeCard card) => card.HasKeyword(CardPassivesEnum.Guardian);
}
