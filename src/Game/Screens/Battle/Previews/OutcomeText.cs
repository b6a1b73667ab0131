using Korvu.Engine.Canvases;
using Korvu.Game.UI.Labels;

namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>An outcome in a few signs.</summary>
static class OutcomeText
{
    static readonly Color Loss = Color.Parse("#FF6A5A"), Gain = Color.Parse("#A8F07A"), Over = Color.Parse("#D8CCD0");

    extension(Outcome told)
    {
        /// <summary>"+1/+1" of both numbers, as they stand on cards, or else the first of them, of the cards of a hand, and of barks, that has changed.</summary>
        public string Text => told switch
        {
            { IsKnockedOut: true } => "KO",
            { IsSpared: true } => "0",
            { attack: not 0, life: not 0 } => $"{told.attack:+0;-0}/{told.life:+0;-0}",
            _ => $"{told.Number:+0;-0;#}",
        };

        int Number => told.HasNewNumbers ? told.attack + told.life : told.cards != 0 ? told.cards : told.barks;

        bool HasNewNumbers => told.attack != 0 || told.life != 0;

        /// <summary>What its number counts. That a blow costs life goes without saying.</summary>
        public Sprite? Measure => told switch
        {
            { IsKnockedOut: true } or { attack: not 0, life: not 0 } or { life: < 0 } => null,
            { attack: not 0 } => Badges.ChangeOfAttack(told.IsOver),
            { life: > 0 } => Badges.ChangeOfLife,
            { cards: not 0 } => Badges.ChangeOfHand,
            { barks: not 0 } => Badges.ChangeOfBarks,
            _ => null,
        };

        /// <summary>What no number tells.</summary>
        public IEnumerable<Sprite> Signs =>
        [
            .. told.Won.Select(static keyword => Badges.Change(keyword, isLost: false)), .. told.Lost.Select(static keyword => Badges.Change(keyword, isLost: true)),
            .. told.IsDelayed ? [Badges.Later] : Array.Empty<Sprite>(),
            .. told.IsInHand || told.HasNewNumbers && told.cards != 0 ? [Badges.ChangeOfHand] : Array.Empty<Sprite>(),
            .. (told.HasNewNumbers || told.cards != 0) && told.barks != 0 ? [Badges.ChangeOfBarks] : Array.Empty<Sprite>(),
        ];

        public void Write(UILocLabelTextMesh label)
        {
            label.SetTextDirectly(told.Text);
            label.TextColour = told.IsOver || told.IsSpared ? Over : told.IsKnockedOut || told.life < 0 || told.attack < 0 || told.Number < 0 ? Loss : Gain;
        }
    }

    extension(IReadOnlyList<Image> places)
    {
        /// <summary>Shows as many signs as there are places, and empties the others.</summary>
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
