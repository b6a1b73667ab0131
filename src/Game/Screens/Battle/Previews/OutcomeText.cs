using Korvu.Game.UI.Labels;

namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>An outcome in a few signs.</summary>
static class OutcomeText
{
    static readonly Color Loss = Color.Parse("#FF6A5A"), Gain = Color.Parse("#A8F07A");

    extension(Outcome told)
    {
        /// <summary>"-3" of its life, or "+1/+1" of both numbers, as they stand on cards. Who has just come is a "+".</summary>
        public void Write(UILocLabelTextMesh label)
        {
            label.SetTextDirectly(told.attack != 0 ? $"{told.attack:+0;-0}/{told.life:+0;-0;+0}" : told.life != 0 ? $"{told.life:+0;-0}" : told.fate == Fate.Comes ? "+" : "");
            label.TextColour = told.life < 0 || told.attack < 0 ? Loss : Gain;
        }
    }
}
