using Korvu.Engine.Canvases;
using Korvu.Game.UI.Labels;

namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>An outcome in a few signs.</summary>
static class OutcomeText
{
    static readonly Color Loss = Color.Parse("#FF6A5A"), Gain = Color.Parse("#A8F07A");

    extension(Outcome told)
    {
        /// <summary>
        /// "-3" of its life, or "+1/+1" of both numbers, as they stand on cards, or else cards of a hand. Who has just come is a "+".
        /// </summary>
        public string Text => told.attack != 0 ? $"{told.attack:+0;-0}/{told.life:+0;-0;+0}" : told.life != 0 ? $"{told.life:+0;-0}"
            : told.cards != 0 ? $"{told.cards:+0;-0}" : told.fate == Fate.Comes ? "+" : "";

        /// <summary>What no number tells.</summary>
        public IEnumerable<Sprite> Signs =>
        [
            .. told.Won.Select(static keyword => Badges.Change(keyword, isLost: false)), .. told.Lost.Select(static keyword => Badges.Change(keyword, isLost: true)),
            .. told.cards != 0 ? [Badges.ChangeOfHand] : Array.Empty<Sprite>(),
        ];

        public void Write(UILocLabelTextMesh label)
        {
            label.SetTextDirectly(told.Text);
            label.TextColour = told.life < 0 || told.attack < 0 || told.life == 0 && told.cards < 0 ? Loss : Gain;
        }

        /// <summary>Shows as many signs as there are places, and empties the others.</summary>
        public void Write(IReadOnlyList<Image> places)
        {
            using var signs = told.Signs.GetEnumerator();
            foreach (var place in places)
            {
                var isUsed = signs.MoveNext();
                place.Object.SetActive(isUsed);
                if (isUsed)
                    place.Sprite = signs.Current;
            }
        }
    }
}
