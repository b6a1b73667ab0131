namespace Korvu.Game.Screens.Battle.History;

/// <summary>Writes an outcome as a number and a few signs.</summary>
static class OutcomeText
{
    const string LossCode = "#FF6A5A", GainCode = "#A8F07A", NeutralCode = "#D8CCD0";

    static readonly Color Loss = Color.Parse(LossCode), Gain = Color.Parse(GainCode),
        Neutral = Color.Parse(NeutralCode);

    static string FormatChange(int change, bool isTemporary = false) =>
        $"<color={(isTemporary ? NeutralCode : change < 0 ? LossCode : GainCode)}>{change:+0;-0}</color>";

    extension(Outcome outcome)
    {
        /// <summary>
        /// "+1/+1" if both numbers of a card have changed. Otherwise the first number that has changed.
        /// </summary>
        public string Text => outcome switch
        {
            { IsDestroyedByEffect: true } => "KO",
            { IsUndamaged: true } => "0",
            { IsUnchanged: true } => "=",
            { attack: not 0, life: not 0 } => $"{outcome.attack:+0;-0}/{outcome.life:+0;-0}",
            _ => $"{outcome.Number:+0;-0;#}",
        };

        int Number => outcome.HasCardNumbers ? outcome.attack + outcome.life : outcome.Counts.FirstOrDefault().Change;

        bool HasCardNumbers => outcome.attack != 0 || outcome.life != 0;

        /// <summary>The other numbers of a hero that have changed, with their signs.</summary>
        IEnumerable<(int Change, Sprite Sign)> Counts =>
            new[] { (outcome.armour, Badges.ArmourChange), (outcome.cards, Badges.HandSizeChange),
                (outcome.mana, Badges.ManaChange) }
                .Where(static count => count.Item1 != 0);

        /// <summary>
        /// A portrait has room for one number. If several numbers of a hero have changed, the hero appears once for
        /// each.
        /// </summary>
        public IEnumerable<Outcome> SplitNumbers
        {
            get
            {
                Outcome[] counts = [new(outcome.target, armour: outcome.armour),
                    new(outcome.target, cards: outcome.cards),
                    new(outcome.target, mana: outcome.mana)];
                var remaining = outcome with { armour = 0, cards = 0, mana = 0 };
                Outcome[] parts = [.. remaining.IsEmpty && !remaining.IsUndamaged ? Array.Empty<Outcome>()
                    : [remaining], .. counts.Where(static count => !count.IsEmpty)];
                return outcome.cardChange != CardChange.None || outcome.HasDelayedChange
                    || parts.Length < 2 ? [outcome] : parts;
            }
        }

        /// <summary>The sign for what the number counts. Damage has no sign, because it always reduces Life.</summary>
        public Sprite? Unit => outcome switch
        {
            { IsDestroyedByEffect: true } or { attack: not 0, life: not 0 } or { life: < 0 } => null,
            { attack: not 0 } => Badges.AttackChange,
            { life: > 0 } => Badges.LifeChange,
            _ => outcome.Counts.FirstOrDefault().Sign,
        };

        /// <summary>The changes that are not numbers.</summary>
        public IEnumerable<Sprite> Signs =>
        [
            .. outcome.GainedKeywords.Select(static keyword => Badges.KeywordChange(keyword, isLost: false)),
            .. outcome.LostKeywords.Select(static keyword => Badges.KeywordChange(keyword, isLost: true)),
            .. outcome.IsPurified ? [Badges.LostAbilities] : Array.Empty<Sprite>(),
            .. outcome.HasDelayedChange ? [Badges.ContinuingEffect] : Array.Empty<Sprite>(),
            .. outcome.IsInHand ? [Badges.HandSizeChange] : Array.Empty<Sprite>(),
            .. outcome.Counts.Skip(outcome.HasCardNumbers ? 0 : 1).Select(static count => count.Sign),
        ];

        public void Write(UILocLabelTextMesh label)
        {
            // If one number rose and the other fell, each number has its own colour.
            var isMixed = outcome is { IsDestroyedByEffect: false, attack: not 0, life: not 0 }
                && (outcome.IsTemporary || outcome.attack > 0 != outcome.life > 0);
            label.SetTextDirectly(isMixed
                ? $"{FormatChange(outcome.attack, outcome.IsTemporary)}/{FormatChange(outcome.life)}"
                : outcome.Text, _hasMarkup: isMixed);
            label.TextColour = outcome.IsUndamaged || outcome.IsUnchanged
                || outcome is { IsTemporary: true, life: 0 } ? Neutral
                : outcome.IsDestroyedByEffect || outcome.life < 0 || outcome.attack < 0
                    || outcome.Number < 0 ? Loss : Gain;
        }
    }

    extension(IReadOnlyList<Image> images)
    {
        /// <summary>Shows as many signs as there are places, and clears the other places.</summary>
        public void Show(IEnumerable<Sprite> signs)
        {
            using var next = signs.GetEnumerator();
            foreach (var image in images)
            {
                var isUsed = next.MoveNext();
                image.Object.SetActive(isUsed);
                if (isUsed)
                    image.Sprite = next.Current;
            }
        }
    }
}
