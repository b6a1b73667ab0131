using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>An entry of the history as players see it. It can be shown after the match has ended.</summary>
/// <param name="Actor">The card that acted. Null for a hero power, and for an event without a cause.</param>
/// <param name="Targets">All cards and heroes that were changed.</param>
/// <param name="Newcomers">New fighters and weapons on the table, and new cards in a hand.</param>
sealed record HistoryEntry(
    string Icon, Color Color, Participant? Actor, RuntimePower? Power,
    List<Participant> Targets, List<Participant> Newcomers)
{
    /// <summary>The icons in front of the targets and in front of the newcomers.</summary>
    public const string TargetIcon = "plain-arrow", NewcomerIcon = "health-normal";

    /// <summary>The icon of an event that nobody caused.</summary>
    public const string NoCauseIcon = "sands-of-time";

    public const string AttackIcon = "crossed-swords";

    /// <summary>The icon of a card that acted from a hand, before anybody had played it.</summary>
    public const string HandIcon = "card-draw";

    /// <summary>The scale at which the actor is shown a second time.</summary>
    const float RepeatedScale = 0.6f;

    /// <summary>Both weigh more than the damage of any blow.</summary>
    const int FatalDamageWeight = 100, DecisiveWeight = 1000;

    public bool IsAttack => Icon == AttackIcon;

    public bool IsInHand => Icon == HandIcon;

    /// <summary>The hero who struck with a weapon, if that has changed him. He is shown beside the weapon.</summary>
    public Participant? WeaponOwner { get; private init; }

    /// <summary>The number of the opponent's turn. The player's next turn has the same number.</summary>
    public int Round { get; private init; }

    /// <summary>
    /// How important the entry is: played cards and deaths are most important, then damage to a fighter that died
    /// later, and then other damage.
    /// </summary>
    public int Weight { get; private init; }

    public bool IsDecisive => Weight >= DecisiveWeight;

    /// <summary>The portraits and icons of this entry, from left to right.</summary>
    public IEnumerable<HistoryRowPart> Parts
    {
        get
        {
            if (IsInHand)
                yield return HistoryRowPart.Sign(Icon, Color, 44);
            if (Power is not null)
                yield return HistoryRowPart.Of(Power);
            if (Actor is not null)
                yield return HistoryRowPart.Of(Actor);
            if (WeaponOwner is not null)
                yield return HistoryRowPart.Of(WeaponOwner);
            var hasActor = (Power, Actor) is not (null, null);
            if (!hasActor || IsAttack && Targets.Count > 0)
                yield return HistoryRowPart.Sign(Icon, Color, 40);
            else if (Targets.Count > 0)
                // The icon is an arrow that points down.
                yield return HistoryRowPart.Sign(TargetIcon, Color.Ink, 28, angle: 90);
            foreach (var reached in Targets)
                yield return HistoryRowPart.Of(reached);
            if (Newcomers.Count == 0)
                yield break;
            // Otherwise the last one who was reached would seem to have brought the newcomers.
            if (Targets.Count > 0 && hasActor)
            {
                yield return HistoryRowPart.Gap(16);
                yield return Power is not null ? HistoryRowPart.Of(Power, RepeatedScale)
                    : HistoryRowPart.Of(Actor! with { Told = new(Actor.Told.target) }, RepeatedScale);
            }
            yield return HistoryRowPart.Sign(NewcomerIcon, Tone.Green.Dark, 30);
            foreach (var brought in Newcomers)
                yield return HistoryRowPart.Of(brought);
        }
    }

    /// <summary>Returns the entries of several turns, the oldest first.</summary>
    public static List<HistoryEntry> Of(GameState match, IEnumerable<Turn> turns)
    {
        var (deeds, round) = (new List<HistoryEntry>(), 0);
        foreach (var turn in turns)
        {
            round += turn.isPlayerTurn ? 0 : 1;
            deeds.AddRange(turn.ShownActions.Select(action => Of(match, turn, action) with { Round = round }));
        }
        return deeds;
    }

    /// <summary>
    /// Returns this entry with the hero shown as defeated, and without everything that no longer matters.
    /// </summary>
    public HistoryEntry WithDefeated(Target hero)
    {
        return Targets.Find(IsHero) is { } struck ? this with { Targets = [Fell(struck)], Newcomers = [] }
            : WeaponOwner is { } holder && IsHero(holder) ? this with { WeaponOwner = Fell(holder), Newcomers = [] }
            : Actor is { } actor && IsHero(actor) ? this with { Actor = Fell(actor), Newcomers = [] } : this;

        bool IsHero(Participant who) => who.Told.target == hero;

        static Participant Fell(Participant who) =>
            who with { Told = who.Told with { cardChange = CardChange.Removed } };
    }

    public static HistoryEntry Of(GameState match, Turn turn, TurnAction action)
    {
        var (actor, others) = Read(match, turn, action);
        var power = action.korvPowerUsed ? match.GetPlayer(turn.photonViewID)?.korvPower : null;
        var (icon, color) = action.actionType switch
        {
            _ when power is not null => (HudSide.PowerMedal(power.powerReference).Icon, Palette.Wine),
            ActionType.PlayHandCard => ("card-play", Tone.Blue.Middle),
            ActionType.MoveToGraveyard => ("tombstone", Tone.Plum.Middle),
            ActionType.Reaction when actor is null => (NoCauseIcon, Tone.Plum.Middle),
            ActionType.Reaction when action.IsInHand => (HandIcon, Tone.Blue.Middle),
            ActionType.Reaction => ("back-forth", Tone.Orange.Dark),
            _ => (AttackIcon, Tone.Red.Middle),
        };
        var own = others.Find(outcome => outcome.target == new Target(turn.photonViewID, NoCard));
        var isArmed = icon == AttackIcon && !own.IsEmpty && IsWeapon(actor);
        if (isArmed)
            others.Remove(own);
        return new(icon, color, actor is { } striker ? Participant.Of(match, striker) : null, power,
            ShowAll(static outcome => outcome.cardChange != CardChange.Added),
            ShowAll(static outcome => outcome.cardChange == CardChange.Added))
        {
            WeaponOwner = isArmed ? Participant.Of(match, own) : null,
            Weight = WeightOf(turn, action),
        };

        List<Participant> ShowAll(Predicate<Outcome> isMeant) => others.FindAll(isMeant)
            .SelectMany(static outcome => outcome.Parts).Select(outcome => Participant.Of(match, outcome)).ToList();
    }

    static int WeightOf(Turn turn, TurnAction action)
    {
        var weight = action.outcomes.Sum(static outcome => Math.Max(0, -outcome.life));
        if (action.actionType == ActionType.PlayHandCard)
            weight += DecisiveWeight;
        if (action.Deaths.Any())
            weight += DecisiveWeight;
        var fallen = turn.turnActions.SelectMany(static other => other.Deaths).ToHashSet();
        if (action.outcomes.Exists(outcome =>
            outcome is { life: < 0, cardChange: CardChange.None } && fallen.Contains(outcome.target)))
            weight += FatalDamageWeight;
        return weight;
    }

    static bool IsWeapon(Outcome? who) => who is { } striker && striker.target.cardID != NoCard
        && CardService.instance.GetShownCard(striker.target.cardID).Card.cardType?.cardTypeEnum == CardTypesEnum.Weapon;

    static (Outcome? Actor, List<Outcome> Others) Read(GameState match, Turn turn, TurnAction action)
    {
        var (actor, reached) = action.SplitOutcomes(turn, match.GetOppositePlayer(turn.photonViewID)?.photonID ?? 0);
        // A hero who strikes with bare paws can appear twice: as the paws, and as himself.
        var others = (actor is { } first ? reached.Prepend(first) : reached).Select(ShowPawsAsHero)
            .GroupBy(static outcome => outcome.target)
            .Select(static same => same.Aggregate(static (one, other) => one + other)).ToList();
        if (actor is not null)
        {
            // It is obvious that a played fighter appears on the table.
            actor = others[0].cardChange == CardChange.Added
                ? others[0] with { cardChange = CardChange.None } : others[0];
            others.RemoveAt(0);
        }
        if (action.IsInProgress)
            return (actor, others);
        var changed = others.FindAll(static outcome => outcome is { IsEmpty: false } or { IsUndamaged: true });
        // If nothing at all has changed, the targets are shown as unchanged.
        return (actor, changed.Count > 0 || actor is { IsEmpty: false } ? changed
            : others.ConvertAll(static outcome => outcome with { IsUnchanged = true }));
    }

    /// <summary>Bare paws are a weapon only for the rules. Players see the hero himself.</summary>
    static Outcome ShowPawsAsHero(Outcome outcome) => outcome.target.cardID.id == EquiptOrBuffWeapon.DefaultWeapon
        ? outcome with { target = new(outcome.target.photonViewID, NoCard), life = 0, cardChange = CardChange.None }
        : outcome;
}
