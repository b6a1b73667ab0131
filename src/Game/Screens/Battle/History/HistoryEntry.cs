using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>An action in the history of a match, as players see it.</summary>
/// <param name="Actors">
/// Usually one participant, but none for a hero power or an event without a cause. An attack with a weapon can have
/// two: first the weapon, then its hero.
/// </param>
sealed record HistoryEntry(
    string Icon, Color Color, List<Participant> Actors, RuntimePower? Power,
    List<Participant> Targets, List<Participant> NewCards)
{
    // The icon "health-normal" is a plus sign.
    public const string TargetIcon = "plain-arrow", NewCardIcon = "health-normal";

    public const string NoCauseIcon = "sands-of-time";

    public const string AttackIcon = "crossed-swords";

    public const string ReactionOfCardInHandIcon = "card-draw";

    const float RepeatedActorScale = 0.6f;

    /// <summary>
    /// Added to the damage of some actions to get their importance. Both numbers must be higher than any damage.
    /// </summary>
    const int HelpedToKillImportance = 100, MajorImportance = 1000;

    public bool IsAttack => Icon == AttackIcon;

    public bool IsReactionOfCardInHand => Icon == ReactionOfCardInHandIcon;

    /// <summary>A round is a turn of the opponent and the player's next turn.</summary>
    public int RoundNumber { get; private init; }

    public int Importance { get; private init; }

    public bool IsMajor => Importance >= MajorImportance;

    public IEnumerable<HistoryRowPart> Parts
    {
        get
        {
            if (IsReactionOfCardInHand)
                yield return HistoryRowPart.Sign(Icon, Color, size: 44);
            if (Power is not null)
                yield return HistoryRowPart.Portrait(Power);
            foreach (var actor in Actors)
                yield return HistoryRowPart.Portrait(actor);
            var hasCause = Power is not null || Actors.Count > 0;
            if (!hasCause || IsAttack && Targets.Count > 0)
                yield return HistoryRowPart.Sign(Icon, Color, size: 40);
            else if (Targets.Count > 0)
                // The icon is an arrow that points down, but the targets are on its right.
                yield return HistoryRowPart.Sign(TargetIcon, Color.Ink, size: 28, angle: 90);
            foreach (var target in Targets)
                yield return HistoryRowPart.Portrait(target);
            if (NewCards.Count == 0)
                yield break;
            // Without the repeated portrait, the last target would seem to have added the cards.
            if (Targets.Count > 0 && hasCause)
            {
                yield return HistoryRowPart.Gap(16);
                yield return Power is not null ? HistoryRowPart.Portrait(Power, RepeatedActorScale)
                    : HistoryRowPart.Portrait(
                        Actors[0] with { Outcome = new(Actors[0].Outcome.target) }, RepeatedActorScale);
            }
            yield return HistoryRowPart.Sign(NewCardIcon, Tone.Green.Dark, size: 30);
            foreach (var addedCard in NewCards)
                yield return HistoryRowPart.Portrait(addedCard);
        }
    }

    public static List<HistoryEntry> Create(GameState match, IEnumerable<Turn> turns)
    {
        var (entries, roundNumber) = (new List<HistoryEntry>(), 0);
        foreach (var turn in turns)
        {
            roundNumber += turn.isPlayerTurn ? 0 : 1;
            entries.AddRange(turn.ShownActions
                .Select(action => Create(match, turn, action) with { RoundNumber = roundNumber }));
        }
        return entries;
    }

    public HistoryEntry ReducedToDefeatOf(Target hero)
    {
        if (Targets.Find(IsLoser) is { } target)
            return this with { Targets = [MarkDefeated(target)], NewCards = [] };
        return !Actors.Exists(IsLoser) ? this : this with
        {
            Actors = Actors.ConvertAll(actor => IsLoser(actor) ? MarkDefeated(actor) : actor),
            NewCards = [],
        };

        bool IsLoser(Participant participant) => participant.Outcome.target == hero;

        static Participant MarkDefeated(Participant participant) =>
            participant with { Outcome = participant.Outcome with { addOrRemove = AddOrRemove.Removed } };
    }

    public static HistoryEntry Create(GameState match, Turn turn, TurnAction action)
    {
        var (actorOutcome, otherOutcomes) = GetShownOutcomes(match, turn, action);
        var power = action.korvPowerUsed ? match.GetPlayer(turn.photonViewID)?.korvPower : null;
        var (icon, color) = action.actionType switch
        {
            _ when power is not null => (HudSide.CreatePowerMedal(power.powerReference).Icon, Palette.Wine),
            ActionType.PlayHandCard => ("card-play", Tone.Blue.Middle),
            ActionType.MoveToGraveyard => ("tombstone", Tone.Plum.Middle),
            ActionType.Reaction when actorOutcome is null => (NoCauseIcon, Tone.Plum.Middle),
            ActionType.Reaction when action.IsReactionOfCardInHand => (ReactionOfCardInHandIcon, Tone.Blue.Middle),
            ActionType.Reaction => ("back-forth", Tone.Orange.Dark),
            _ => (AttackIcon, Tone.Red.Middle),
        };
        List<Participant> actors = actorOutcome.HasValue ? [Participant.Create(match, actorOutcome.Value)] : [];
        var heroOutcome = otherOutcomes.Find(outcome => outcome.target == new Target(turn.photonViewID, NoCard));
        // A hero with a weapon is an attacker, not a target.
        if (action.IsAttack && IsWeapon(actorOutcome) && !heroOutcome.IsTargetUnchanged)
        {
            otherOutcomes.Remove(heroOutcome);
            actors.Add(Participant.Create(match, heroOutcome));
        }
        return new(icon, color, actors, power,
            CreateParticipants(static outcome => outcome.addOrRemove != AddOrRemove.Added),
            CreateParticipants(static outcome => outcome.addOrRemove == AddOrRemove.Added))
        {
            Importance = GetImportance(turn, action),
        };

        // A portrait shows only one number, so a hero with several changes gets several portraits.
        List<Participant> CreateParticipants(Predicate<Outcome> isIncluded) => otherOutcomes.FindAll(isIncluded)
            .SelectMany(static outcome => outcome.SeparateChanges)
            .Select(outcome => Participant.Create(match, outcome)).ToList();
    }

    static int GetImportance(Turn turn, TurnAction action)
    {
        var importance = action.outcomes.Sum(static outcome => Math.Max(0, -outcome.life));
        if (action.actionType == ActionType.PlayHandCard)
            importance += MajorImportance;
        if (action.Deaths.Any())
            importance += MajorImportance;
        var deadCards = turn.turnActions.SelectMany(static other => other.Deaths).ToHashSet();
        if (action.outcomes.Exists(outcome =>
            outcome is { life: < 0, addOrRemove: AddOrRemove.None } && deadCards.Contains(outcome.target)))
            importance += HelpedToKillImportance;
        return importance;
    }

    static bool IsWeapon(Outcome? outcome) => outcome?.target.cardID is { } card && card != NoCard
        && CardService.instance.GetRequiredUICardData(card).Card.cardType?.cardTypeEnum
            == CardTypesEnum.Weapon;

    static (Outcome? Actor, List<Outcome> Others) GetShownOutcomes(GameState match, Turn turn, TurnAction action)
    {
        var (actorOutcome, otherOutcomes) =
            action.SplitOutcomes(turn, match.GetOppositePlayer(turn.photonViewID)?.photonID ?? 0);
        var combinedOutcomes = (actorOutcome.HasValue ? otherOutcomes.Prepend(actorOutcome.Value) : otherOutcomes)
            .Select(ReplaceDefaultWeapon).GroupBy(static outcome => outcome.target)
            .Select(static changes => changes.Aggregate(static (sum, change) => sum + change)).ToList();
        if (actorOutcome is not null)
        {
            // It is obvious that a played card is new, so it is not marked as added.
            actorOutcome = combinedOutcomes[0].addOrRemove == AddOrRemove.Added
                ? combinedOutcomes[0] with { addOrRemove = AddOrRemove.None } : combinedOutcomes[0];
            combinedOutcomes.RemoveAt(0);
        }
        if (action.IsInProgress)
            return (actorOutcome, combinedOutcomes);
        var changed = combinedOutcomes.FindAll(
            static outcome => outcome is { IsTargetUnchanged: false } or { HasAvoidedDamage: true });
        return (actorOutcome, changed.Count > 0 || actorOutcome is { IsTargetUnchanged: false } ? changed
            : combinedOutcomes.ConvertAll(static outcome => outcome with { ActionChangedNothing = true }));
    }

    /// <summary>The default weapon only exists for the rules. Players see the hero instead.</summary>
    static Outcome ReplaceDefaultWeapon(Outcome outcome) =>
        outcome.target.cardID.id == EquiptOrBuffWeapon.BarePawsCardId
        ? outcome with { target = new(outcome.target.photonViewID, NoCard), life = 0, addOrRemove = AddOrRemove.None }
        : outcome;
}
