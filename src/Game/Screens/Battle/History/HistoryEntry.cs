using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>An action in the history of a match, as players see it.</summary>
/// <param name="Actor">The card or hero that acted. Null for a hero power, and if nobody caused the event.</param>
/// <param name="Targets">The cards and heroes that were affected.</param>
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

    /// <summary>The icon of a card that acted while it was still in a hand.</summary>
    public const string HandIcon = "card-draw";

    const float RepeatedActorScale = 0.6f;

    /// <summary>Added to <see cref="Weight"/>. Both numbers are higher than any damage.</summary>
    const int FatalDamageWeight = 100, MajorWeight = 1000;

    public bool IsAttack => Icon == AttackIcon;

    public bool HasActedInHand => Icon == HandIcon;

    /// <summary>The hero whose weapon attacked. Null if the attack has not changed the hero.</summary>
    public Participant? WeaponOwner { get; private init; }

    /// <summary>The number of the round. A round is a turn of the opponent and the player's next turn.</summary>
    public int Round { get; private init; }

    /// <summary>
    /// How important the entry is: played cards and deaths are most important, then damage to a fighter that died in
    /// the same turn, and then other damage.
    /// </summary>
    public int Weight { get; private init; }

    public bool IsMajor => Weight >= MajorWeight;

    /// <summary>The portraits and icons of this entry, from left to right.</summary>
    public IEnumerable<HistoryRowPart> Parts
    {
        get
        {
            if (HasActedInHand)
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
                // The arrow of the icon points down. It is turned towards the targets.
                yield return HistoryRowPart.Sign(TargetIcon, Color.Ink, 28, angle: 90);
            foreach (var target in Targets)
                yield return HistoryRowPart.Portrait(target);
            if (Newcomers.Count == 0)
                yield break;
            // The actor is repeated. Otherwise the last target would seem to have created the newcomers.
            if (Targets.Count > 0 && hasActor)
            {
                yield return HistoryRowPart.Gap(16);
                yield return Power is not null ? HistoryRowPart.Portrait(Power, RepeatedActorScale)
                    : HistoryRowPart.Portrait(Actor! with { Outcome = new(Actor.Outcome.target) }, RepeatedActorScale);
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

    /// <summary>Returns a copy that shows the hero as defeated, and leaves out new fighters and cards.</summary>
    public HistoryEntry WithDefeatedHero(Target hero)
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
            ActionType.Reaction when action.IsFromHand => (HandIcon, Tone.Blue.Middle),
            ActionType.Reaction => ("back-forth", Tone.Orange.Dark),
            _ => (AttackIcon, Tone.Red.Middle),
        };
        var heroOutcome = others.Find(outcome => outcome.target == new Target(turn.photonViewID, NoCard));
        var showsWeaponOwner = icon == AttackIcon && !heroOutcome.IsEmpty && IsWeapon(actor);
        if (showsWeaponOwner)
            others.Remove(heroOutcome);
        return new(icon, color, actor is { } actorOutcome ? Participant.Create(match, actorOutcome) : null, power,
            CreateParticipants(static outcome => outcome.cardChange != CardChange.Added),
            CreateParticipants(static outcome => outcome.cardChange == CardChange.Added))
        {
            WeaponOwner = showsWeaponOwner ? Participant.Create(match, heroOutcome) : null,
            Weight = GetWeight(turn, action),
        };

        List<Participant> CreateParticipants(Predicate<Outcome> isIncluded) => others.FindAll(isIncluded)
            .SelectMany(static outcome => outcome.OutcomesForPortraits)
            .Select(outcome => Participant.Create(match, outcome)).ToList();
    }

    static int GetWeight(Turn turn, TurnAction action)
    {
        var weight = action.outcomes.Sum(static outcome => Math.Max(0, -outcome.life));
        if (action.actionType == ActionType.PlayHandCard)
            weight += MajorWeight;
        if (action.Deaths.Any())
            weight += MajorWeight;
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
        var others = (actor is { } actorOutcome ? outcomes.Prepend(actorOutcome) : outcomes)
            .Select(ReplaceDefaultWeapon).GroupBy(static outcome => outcome.target)
            .Select(static changes => changes.Aggregate(static (sum, change) => sum + change)).ToList();
        if (actor is not null)
        {
            // A played fighter is not marked as new, because this is obvious.
            actor = others[0].cardChange == CardChange.Added
                ? others[0] with { cardChange = CardChange.None } : others[0];
            others.RemoveAt(0);
        }
        if (action.IsInProgress)
            return (actor, others);
        var changed = others.FindAll(static outcome => outcome is { IsEmpty: false } or { HasAvoidedDamage: true });
        // If nothing at all has changed, the targets are shown as unchanged.
        return (actor, changed.Count > 0 || actor is { IsEmpty: false } ? changed
            : others.ConvertAll(static outcome => outcome with { IsUnchangedTarget = true }));
    }

    /// <summary>The default weapon only exists for the rules. Players see the hero instead.</summary>
    static Outcome ReplaceDefaultWeapon(Outcome outcome) => outcome.target.cardID.id == EquiptOrBuffWeapon.DefaultWeapon
        ? outcome with { target = new(outcome.target.photonViewID, NoCard), life = 0, cardChange = CardChange.None }
        : outcome;
}
