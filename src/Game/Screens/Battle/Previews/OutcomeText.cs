using Korvu.Engine.Canvases;
using Korvu.Game.UI.Labels;

namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>An outcome in a few signs.</summary>
static class OutcomeText
{
    static readonly Color Loss = Color.Parse("#FF6A5A"), Gain = Color.Parse("#A8F07A"), Over = Color.Parse("#D8CCD0");

    extension(Outcome told)
    {
        /// <summary>"+1/+1" of both numbers, as they stand on cards, or else one of them, or cards of a hand. Who has just come is a "+".</summary>
        public string Text => told switch
        {
            { IsKnockedOut: true } => "KO",
            { IsSpared: true } => "0",
            { attack: not 0, life: not 0 } => $"{told.attack:+0;-0}/{told.life:+0;-0}",
            { fate: Fate.Comes, attack: 0, life: 0 } => "+",
            _ => $"{told.attack + told.life + (told.life == 0 ? told.cards : 0):+0;-0;#}",
        };

        /// <summary>What its number counts. That a blow costs life goes without saying.</summary>
        public Sprite? Measure => told.IsKnockedOut ? null : told.attack != 0 ? told.life == 0 ? Badges.ChangeOfAttack(told.IsOver) : null
            : told.life > 0 ? Badges.ChangeOfLife : told.life == 0 && told.cards != 0 ? Badges.ChangeOfHand : null;

        /// <summary>What no number tells.</summary>
        public IEnumerable<Sprite> Signs =>
        [
            .. told.Won.Select(static keyword => Badges.Change(keyword, isLost: false)), .. told.Lost.Select(static keyword => Badges.Change(keyword, isLost: true)),
            .. told.life != 0 && told.cards != 0 ? [Badges.ChangeOfHand] : Array.Empty<Sprite>(),
        ];

        public void Write(UILocLabelTextMesh label)
        {
            label.SetTextDirectly(told.Text);
            label.TextColour = told.IsOver || told.IsSpared ? Over : told.IsKnockedOut || told.life < 0 || told.attack < 0 || told.life == 0 && told.cards < 0 ? Loss : Gain;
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
