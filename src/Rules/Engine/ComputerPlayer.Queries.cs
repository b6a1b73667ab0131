using static Varnkit.EffectSolver;

namespace Varnkit;

// Finds the cards among which the computer chooses. The tutorial uses some of these methods as well.
public partial class ComputerPlayer
{
    const int AnyCard = -1;

    public RuntimeCard? GetWeaponCard() => computer.weapon;

    public List<RuntimeCard> GetCreatureCardsInHand() => GetHand(CardTypesEnum.Fighter);

    public List<RuntimeCard> GetSpellCardsInHand() => GetHand(CardTypesEnum.Spell);

    public List<RuntimeCard> GetWeaponCardsInHand() => GetHand(CardTypesEnum.Weapon);

    public List<RuntimeCard> GetBoardCreatures() => GetLivingFighters(computer);

    public RuntimeCard? GetPlayableBoardCreatureWithCardID(CardID cardID) =>
        GetBoardCreatures().Find(card => card.cardId == cardID && AttackOf(card) > 0);

    /// <summary>Picks an enemy fighter without Stealth.</summary>
    /// <param name="checkForGuardian">Prefers a Guardian.</param>
    /// <param name="cardID">The id that the fighter's card must have, or -1 for any.</param>
    public RuntimeCard? GetOpponentCreature(bool checkForGuardian, int cardID)
    {
        var found = GetEnemyFighters(cardID).FindAll(card => !card.HasKeyword(CardPassivesEnum.Stealth));
        return checkForGuardian && found.Find(IsGuardian) is { } guardian ? guardian : Pick(found);
    }

    // The following methods are currently unused.

    public RuntimeCard? GetTargetOpponentCreature(int cardID)
    {
        var found = GetEnemyFighters(cardID);
        return Pick(found.FindAll(IsGuardian)) ?? Pick(found);
    }

    public bool OpponentHasProvokeCreatures() => GetLivingFighters(enemy).Exists(IsGuardian);

    public RuntimeCard? GetRandomCreature() => Pick(GetBoardCreatures());

    public int GetPlayerAttackingPower() =>
        GetBoardCreatures().Where(card => card.HasKeyword(CardPassivesEnum.Eager)).Sum(AttackOf);

    public int GetOpponentAttackingPower() => enemy.board.cards.Sum(AttackOf);

    List<RuntimeCard> GetHand(CardTypesEnum type) => computer.hand.cards.FindAll(card => card.cardType == type);

    List<RuntimeCard> GetEnemyFighters(int cardID) =>
        GetLivingFighters(enemy).FindAll(card => cardID == AnyCard || card.cardId.id == cardID);

    static List<RuntimeCard> GetLivingFighters(PlayerInfo player) =>
        player.board.cards.FindAll(card => card.life.effectiveValue > 0);

    static bool IsGuardian(RuntimeCard card) => card.HasKeyword(CardPassivesEnum.Guardian);
}
