namespace Korvu.Game.Screens.Battle.History;

/// <summary>Writes an outcome as a number and a few signs.</summary>
static class OutcomeText
{
    const string LossCode = "#FF6A5A", GainCode = "#A8F07A", SparedCode = "#D8CCD0";

    static readonly Color Loss = Color.Parse(LossCode), Gain = Color.Parse(GainCode), Spared = Color.Parse(SparedCode);

    static string Paint(int change, bool isLent = false) =>
        $"<color={(isLent ? SparedCode : change < 0 ? LossCode : GainCode)}>{change:+0;-0}</color>";

    extension(Outcome told)
    {
        /// <summary>
        /// "+1/+1" if both numbers of a card have changed. Otherwise the first of them, or of <see cref="Counts"/>,
        /// that has changed.
        /// </summary>
        public string Text => told switch
        {
            { IsDestroyedByEffect: true } => "KO",
            { IsUndamaged: true } => "0",
            { IsUnchanged: true } => "=",
            { attack: not 0, life: not 0 } => $"{told.attack:+0;-0}/{told.life:+0;-0}",
            _ => $"{told.Number:+0;-0;#}",
        };

        int Number => told.HasNewNumbers ? told.attack + told.life : told.Counts.FirstOrDefault().Change;

        bool HasNewNumbers => told.attack != 0 || told.life != 0;

        /// <summary>The other numbers of a hero that have changed, with their signs.</summary>
        IEnumerable<(int Change, Sprite Sign)> Counts =>
            new[] { (told.armour, Badges.ArmourChange), (told.cards, Badges.HandSizeChange),
                (told.mana, Badges.BarksChange) }
                .Where(static count => count.Item1 != 0);

        /// <summary>
        /// A portrait has room for one number. If several numbers of a hero have changed, the hero appears once for
        /// each.
        /// </summary>
        public IEnumerable<Outcome> Parts
        {
            get
            {
                Outcome[] counts = [new(told.target, armour: told.armour), new(told.target, cards: told.cards),
                    new(told.target, mana: told.mana)];
                var own = told with { armour = 0, cards = 0, mana = 0 };
                Outcome[] parts = [.. own.IsEmpty && !own.IsUndamaged ? Array.Empty<Outcome>()
                    : [own], .. counts.Where(static count => !count.IsEmpty)];
                return told.cardChange != CardChange.None || told.HasDelayedChange || parts.Length < 2 ? [told] : parts;
            }
        }

        /// <summary>The sign for what the number counts. Damage has no sign, because it costs Life anyway.</summary>
        public Sprite? Unit => told switch
        {
            { IsDestroyedByEffect: true } or { attack: not 0, life: not 0 } or { life: < 0 } => null,
            { attack: not 0 } => Badges.AttackChange,
            { life: > 0 } => Badges.LifeChange,
            _ => told.Counts.FirstOrDefault().Sign,
        };

        /// <summary>The changes that are not numbers.</summary>
        public IEnumerable<Sprite> Signs =>
        [
            .. told.GainedKeywords.Select(static keyword => Badges.KeywordChange(keyword, isLost: false)),
            .. told.LostKeywords.Select(static keyword => Badges.KeywordChange(keyword, isLost: true)),
            .. told.IsPurified ? [Badges.LostAbilities] : Array.Empty<Sprite>(),
            .. told.HasDelayedChange ? [Badges.ContinuingEffect] : Array.Empty<Sprite>(),
            .. told.IsInHand ? [Badges.HandSizeChange] : Array.Empty<Sprite>(),
            .. told.Counts.Skip(told.HasNewNumbers ? 0 : 1).Select(static count => count.Sign),
        ];

        public void Write(UILocLabelTextMesh label)
        {
            // If one number rose and the other fell, both signs are shown.
            var isMixed = told is { IsDestroyedByEffect: false, attack: not 0, life: not 0 }
                && (told.IsTemporary || told.attack > 0 != told.life > 0);
            label.SetTextDirectly(isMixed ? $"{Paint(told.attack, told.IsTemporary)}/{Paint(told.life)}"
                : told.Text, _hasMarkup: isMixed);
            label.TextColour = told.IsUndamaged || told.IsUnchanged || told is { IsTemporary: true, life: 0 } ? Spared
                : told.IsDestroyedByEffect || told.life < 0 || told.attack < 0 || told.Number < 0 ? Loss : Gain;
        }
    }

    extension(IReadOnlyList<Image> places)
    {
        /// <summary>Shows as many signs as there are places, and clears the other places.</summary>
        public void Show(IEnumerable<Sprite> signs)
        {
            using var next = signs.GetEnumerator();
            foreach (var place in places)
            {
                var isUsed = next.MoveNext();
                place.Object.SetActive(isUsed);
                if (isUsed)
                    place.Sprite = next.Current;
            }
        }
    }
}
