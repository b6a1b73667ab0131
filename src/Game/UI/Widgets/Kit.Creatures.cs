using Korvu.Game.Creatures.Portraits;

namespace Korvu.Game.UI.Widgets;

// Creatures, cut out of paper.
static partial class Kit
{
    extension(SceneObject parent)
    {
        /// <summary>
        /// One of the <see cref="Cast"/>, such as "torvik". It stands on the lower edge of its rectangle. The pointer passes through it.
        /// </summary>
        public Painting AddPuppet(string name, float rim = 0, bool isFlipped = false)
        {
            var puppet = parent.AddPainting(new Cutout(Cutout.Of(name)) { Rim = rim, IsFlipped = isFlipped }, name);
            puppet.RaycastTarget = false;
            return puppet;
        }

        /// <summary>A creature of any look, such as the player's own. It appears as soon as its picture has been taken; without a look, once it is told whom to show.</summary>
        public Puppet AddCreature(Korvu_LocalData? look = null, Pose? pose = null, float rim = 0, bool isFlipped = false)
        {
            var painting = parent.AddPart("Creature").Add<Painting>(painting => painting.RaycastTarget = false);
            return painting.Object.Add<Puppet>(puppet =>
            {
                (puppet.Rim, puppet.IsFlipped) = (rim, isFlipped);
                if (look is not null)
                    puppet.Show(look, pose ?? Pose.Rest);
            });
        }
    }
}
