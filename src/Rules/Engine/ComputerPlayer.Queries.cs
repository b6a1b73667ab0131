/*
 * Answers the questions about hands, boards and weapons on which ChooseActions bases its moves.
 * Each query reads the match as it is at the time of the call, so an answer can be out of date
 * after the next action. Attack targets come from GetOpponentCreature, and random choices use the
 * computer player's own Random through PickRandom.
 */
using static Varnkit.EffectSolver;

namespace Varnkit;

public partial class ComputerPlayer
{
    const int AnyCardId = -1;

    public RuntimeCard? GetWeaponCard() => computer.weapon;

    public List<RuntimeCard> GetCreatureCardsInHand() => GetHandCards(CardTypesEnum.Fighter);

    public List<RuntimeCard> GetSpellCardsInHand() => GetHandCards(CardTypesEnum.Spell);

    public List<RuntimeCard> GetWeaponCardsInHand() => GetHandCards(CardTypesEnum.Weapon);

    public List<RuntimeCard> GetBoardCreatures() => GetLivingFighters(computer);

    public RuntimeCard? GetPlayableBoardCreatureWithCardID(CardID cardID) =>
        GetBoardCreatures().Find(card => card.cardId == cardID && GetAttackValue(card) > 0);

    /// <param name="cardID">The id that the fighter's card must have, or -1 for any.</param>
    public RuntimeCard? GetOpponentCreature(bool checkForGuardian, int cardID)
    {
        // Stealth is filtered out first, so a Guardian with Stealth does not draw the attack. The
        // first remaining Guardian is taken, otherwise a random fighter, or null if there is none.
        var targets = GetOpponentFighters(cardID).FindAll(card => !card.HasKeyword(CardPassivesEnum.Stealth));
        return checkForGuardian && targets.Find(IsGuardian) is { } guardian ? guardian : PickRandom(targets);
    }

    // The following public methods are currently unused.

    public RuntimeCard? GetTargetOpponentCreature(int cardID)
    {
        var fighters = GetOpponentFighters(cardID);
        return PickRandom(fighters.FindAll(IsGuardian)) ?? PickRandom(fighters);
    }

    public bool OpponentHasProvokeCreatures() => GetLivingFighters(opponent).Exists(IsGuardian);

    public RuntimeCard? GetRandomCreature() => PickRandom(GetBoardCreatures());

    public int GetPlayerAttackingPower() =>
        GetBoardCreatures().Where(card => card.HasKeyword(CardPassivesEnum.Eager)).Sum(GetAttackValue);

    public int GetOpponentAttackingPower() => opponent.board.cards.Sum(GetAttackValue);

    /// <summary>
    /// FindAll returns a new list, so ChooseActions can go through it while played cards leave the
    /// hand.
    /// </summary>
    List<RuntimeCard> GetHandCards(CardTypesEnum type) => computer.hand.cards.FindAll(card => card.cardType == type);

    List<RuntimeCard> GetOpponentFighters(int cardID) =>
        GetLivingFighters(opponent).FindAll(card => cardID == AnyCardId || card.cardId.id == cardID);

    /// <summary>
    /// A card with no Life left can still be on the board, and is left out here.
    /// </summary>
    static List<RuntimeCard> GetLivingFighters(PlayerInfo player) =>
        player.board.cards.FindAll(card => card.life.effectiveValue > 0);

    static bool IsGuardian(RuntimeCard card) => card.HasKeyword(CardPassivesEnum.Guardian);
}
