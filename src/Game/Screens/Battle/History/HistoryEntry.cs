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

    /// <summary>Both weights are higher than the damage of any attack.</summary>
    const int FatalDamageWeight = 100, DecisiveWeight = 1000;

    public bool IsAttack => Icon == AttackIcon;

    public bool IsInHand => Icon == HandIcon;

    /// <summary>
    /// The hero whose weapon attacked, if the attack has changed the hero. The hero is shown beside the weapon.
    /// </summary>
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
                yield return HistoryRowPart.Portrait(Power);
            if (Actor is not null)
                yield return HistoryRowPart.Portrait(Actor);
            if (WeaponOwner is not null)
                yield return HistoryRowPart.Portrait(WeaponOwner);
            var hasActor = (Power, Actor) is not (null, null);
            if (!hasActor || IsAttack && Targets.Count > 0)
                yield return HistoryRowPart.Sign(Icon, Color, 40);
            else if (Targets.Count > 0)
                // The icon is an arrow that points down.
                yield return HistoryRowPart.Sign(TargetIcon, Color.Ink, 28, angle: 90);
            foreach (var target in Targets)
                yield return HistoryRowPart.Portrait(target);
            if (Newcomers.Count == 0)
                yield break;
            // The actor is repeated. Otherwise the last target would seem to have created the newcomers.
            if (Targets.Count > 0 && hasActor)
            {
                yield return HistoryRowPart.Gap(16);
                yield return Power is not null ? HistoryRowPart.Portrait(Power, RepeatedScale)
                    : HistoryRowPart.Portrait(Actor! with { Outcome = new(Actor.Outcome.target) }, RepeatedScale);
            }
            yield return HistoryRowPart.Sign(NewcomerIcon, Tone.Green.Dark, 30);
            foreach (var newcomer in Newcomers)
                yield return HistoryRowPart.Portrait(newcomer);
        }
    }

    /// <summary>Returns the entries of several turns, the oldest first.</summary>
    public static List<HistoryEntry> Create(GameState match, IEnumerable<Turn> turns)
    {
        var (entries, round) = (new List<HistoryEntry>(), 0);
        foreach (var turn in turns)
        {
            round += turn.isPlayerTurn ? 0 : 1;
            entries.AddRange(turn.ShownActions.Select(action => Create(match, turn, action) with { Round = round }));
        }
        return entries;
    }

    /// <summary>
    /// Returns this entry with the hero shown as defeated, and without everything that no longer matters.
    /// </summary>
    public HistoryEntry WithDefeated(Target hero)
    {
        return Targets.Find(IsHero) is { } target ? this with { Targets = [MarkDefeated(target)], Newcomers = [] }
            : WeaponOwner is { } owner && IsHero(owner)
                ? this with { WeaponOwner = MarkDefeated(owner), Newcomers = [] }
            : Actor is { } actor && IsHero(actor) ? this with { Actor = MarkDefeated(actor), Newcomers = [] } : this;

        bool IsHero(Participant participant) => participant.Outcome.target == hero;

        static Participant MarkDefeated(Participant participant) =>
            participant with { Outcome = participant.Outcome with { cardChange = CardChange.Removed } };
    }

    public static HistoryEntry Create(GameState match, Turn turn, TurnAction action)
    {
        var (actor, others) = SplitActorAndOthers(match, turn, action);
        var power = action.korvPowerUsed ? match.GetPlayer(turn.photonViewID)?.korvPower : null;
        var (icon, color) = action.actionType switch
        {
            _ when power is not null => (HudSide.CreatePowerMedal(power.powerReference).Icon, Palette.Wine),
            ActionType.PlayHandCard => ("card-play", Tone.Blue.Middle),
            ActionType.MoveToGraveyard => ("tombstone", Tone.Plum.Middle),
            ActionType.Reaction when actor is null => (NoCauseIcon, Tone.Plum.Middle),
            ActionType.Reaction when action.IsInHand => (HandIcon, Tone.Blue.Middle),
            ActionType.Reaction => ("back-forth", Tone.Orange.Dark),
            _ => (AttackIcon, Tone.Red.Middle),
        };
        var heroOutcome = others.Find(outcome => outcome.target == new Target(turn.photonViewID, NoCard));
        var isWeaponAttack = icon == AttackIcon && !heroOutcome.IsEmpty && IsWeapon(actor);
        if (isWeaponAttack)
            others.Remove(heroOutcome);
        return new(icon, color, actor is { } actorOutcome ? Participant.Create(match, actorOutcome) : null, power,
            ShowAll(static outcome => outcome.cardChange != CardChange.Added),
            ShowAll(static outcome => outcome.cardChange == CardChange.Added))
        {
            WeaponOwner = isWeaponAttack ? Participant.Create(match, heroOutcome) : null,
            Weight = GetWeight(turn, action),
        };

        List<Participant> ShowAll(Predicate<Outcome> isIncluded) => others.FindAll(isIncluded)
            .SelectMany(static outcome => outcome.SplitNumbers)
            .Select(outcome => Participant.Create(match, outcome)).ToList();
    }

    static int GetWeight(Turn turn, TurnAction action)
    {
        var weight = action.outcomes.Sum(static outcome => Math.Max(0, -outcome.life));
        if (action.actionType == ActionType.PlayHandCard)
            weight += DecisiveWeight;
        if (action.Deaths.Any())
            weight += DecisiveWeight;
        var deadCards = turn.turnActions.SelectMany(static other => other.Deaths).ToHashSet();
        if (action.outcomes.Exists(outcome =>
            outcome is { life: < 0, cardChange: CardChange.None } && deadCards.Contains(outcome.target)))
            weight += FatalDamageWeight;
        return weight;
    }

    static bool IsWeapon(Outcome? outcome) => outcome?.target.cardID is { } card && card != NoCard
        && CardService.instance.GetRequiredUICardData(card).Card.cardType?.cardTypeEnum
            == CardTypesEnum.Weapon;

    static (Outcome? Actor, List<Outcome> Others) SplitActorAndOthers(GameState match, Turn turn, TurnAction action)
    {
        var (actor, outcomes) = action.SplitOutcomes(turn, match.GetOppositePlayer(turn.photonViewID)?.photonID ?? 0);
        // A hero who attacks without a weapon can appear twice: as the default weapon, and as the hero.
        var others = (actor is { } first ? outcomes.Prepend(first) : outcomes).Select(ReplaceDefaultWeapon)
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

    /// <summary>The default weapon only exists for the rules. Players see the hero instead.</summary>
    static Outcome ReplaceDefaultWeapon(Outcome outcome) => outcome.target.cardID.id == EquiptOrBuffWeapon.DefaultWeapon
        ? outcome with { target = new(outcome.target.photonViewID, NoCard), life = 0, cardChange = CardChange.None }
        : outcome;
}
