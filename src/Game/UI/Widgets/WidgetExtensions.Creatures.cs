using Korvu.Game.Creatures.Portraits;

namespace Korvu.Game.UI.Widgets;

// Characters and players' creatures, as paper cutouts.
static partial class WidgetExtensions
{
    extension(SceneObject parent)
    {
        /// <summary>
        /// Shows a character from <see cref="CharacterPictures"/>, such as "torvik". It stands on the lower edge of
        /// its area and ignores the pointer.
        /// </summary>
        public Painting AddCharacter(string name, float rimWidth = 0, bool isFlipped = false)
        {
            var character =
                parent.AddPainting(new Cutout(Cutout.LoadPicture(name))
                {
                    RimWidth = rimWidth, IsFlipped = isFlipped,
                }, name);
            character.IsRaycastTarget = false;
            return character;
        }

        /// <summary>
        /// Shows a creature, such as the player's, as soon as its picture is ready. To set its look later, call
        /// <see cref="CreaturePicture.Show"/>.
        /// </summary>
        public CreaturePicture AddCreature(Korvu_LocalData? look = null, Pose? pose = null,
            float rimWidth = 0, bool isFlipped = false)
        {
            var painting = parent.AddPart("Creature").Add<Painting>(painting => painting.IsRaycastTarget = false);
            return painting.Object.Add<CreaturePicture>(picture =>
            {
                (picture.RimWidth, picture.IsFlipped) = (rimWidth, isFlipped);
                if (look is not null)
                    picture.Show(look, pose ?? Pose.Relaxed);
            });
        }
    }
}
