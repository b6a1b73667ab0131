// What the computer looks at, and what the tutorial lets it do.
public partial class AIPlayer
{
    const int AnyCard = -1;

    /// <summary>Lets a fighter of that id attack one of the player's.</summary>
    public void AIFightCreature(CardID attackingCardID, CardID attackedCardID)
    {
        if (GetPlayableBoardCreatureWithCardID(attackingCardID) is { } attacker
            && GetOpponentCreature(checkForGuardian: false, attackedCardID.id) is { } attacked)
            StartRoutine(AIFightCreature(attacker, attacked));
    }

    /// <summary>Uses the creature's power on one of the player's fighters.</summary>
    public void AIFightCreatureWithKorvuPower(CardID attackedCardID)
    {
        if (GetOpponentCreature(checkForGuardian: false, attackedCardID.id) is { } attacked)
            StartRoutine(ActivatePower(aiPlayer, TargetData.Card(attacked)));
    }

    public RuntimeCard? GetWeaponCard() => aiPlayer.weapons.cards.FirstOrDefault();

    public List<RuntimeCard> GetCreatureCardsInHand() => GetHand(CardTypesEnum.Fighter);

    public List<RuntimeCard> GetSpellCardsInHand() => GetHand(CardTypesEnum.Spell);

    public List<RuntimeCard> GetWeaponCardsInHand() => GetHand(CardTypesEnum.Weapon);

    public List<RuntimeCard> GetBoardCreatures() => GetLiving(aiPlayer);

    public RuntimeCard? GetPlayableBoardCreatureWithCardID(CardID cardID) =>
        GetLiving(aiPlayer).Find(card => card.cardId == cardID && AttackOf(card) > 0);

    /// <summary>A fighter of the player that can be attacked: a Guardian where that is asked for, else any, of that id or of all.</summary>
    public RuntimeCard? GetOpponentCreature(bool checkForGuardian, int cardID)
    {
        var found = GetLiving(humanPlayer).FindAll(card => !card.HasKeyword(CardPassivesEnum.Stealth) && (cardID == AnyCard || card.cardId.id == cardID));
        return checkForGuardian && found.Find(IsGuardian) is { } guardian ? guardian : Pick(found);
    }

    public RuntimeCard? GetTargetOpponentCreature(int cardID)
    {
        var found = GetLiving(humanPlayer).FindAll(card => cardID == AnyCard || card.cardId.id == cardID);
        return Pick(found.FindAll(IsGuardian)) ?? Pick(found);
    }

    public bool OpponentHasProvokeCreatures() => GetLiving(humanPlayer).Exists(IsGuardian);

    public RuntimeCard? GetRandomCreature() => Pick(GetBoardCreatures());

    public int GetPlayerAttackingPower() =>
        GetBoardCreatures().Where(card => card.cardType != CardTypesEnum.Weapon && card.HasKeyword(CardPassivesEnum.Eager)).Sum(AttackOf);

    public int GetOpponentAttackingPower() => humanPlayer.board.cards.Sum(AttackOf);

    List<RuntimeCard> GetHand(CardTypesEnum type) => aiPlayer.hand.cards.FindAll(card => card.cardType == type);

    static List<RuntimeCard> GetLiving(PlayerInfo player) => player.board.cards.FindAll(card => LifeOf(card) > 0);

    static bool IsGuardian(RuntimeCard card) => card.HasKeyword(CardPassivesEnum.Guardian);

    static int AttackOf(RuntimeCard card) => card.attack.effectiveValue;

    static int LifeOf(RuntimeCard card) => card.life.effectiveValue;

    static T? Pick<T>(List<T> from) where T : class => from.Count == 0 ? null : from[Random.Shared.Next(from.Count)];
}
