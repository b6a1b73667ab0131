/*
 * Adds pictures of creatures to a scene object: AddCutoutPicture shows a ready picture by name,
 * and AddKorvu shows one put together from a look and a pose. Neither blocks the pointer for
 * widgets behind it.
 */
using Korvu.Game.Creatures.Portraits;

namespace Korvu.Game.UI.Widgets;

static partial class WidgetExtensions
{
    extension(SceneObject parent)
    {
        public ArtworkImage AddCutoutPicture(string name, float rimWidth = 0, bool isFlipped = false)
        {
            var picture =
                parent.AddPainting(new Cutout(Cutout.LoadPicture(name))
                {
                    RimWidth = rimWidth, IsFlipped = isFlipped,
                }, name);
            picture.IsRaycastTarget = false;
            return picture;
        }

        public KorvuPicture AddKorvu(Korvu_LocalData? look = null, Pose? pose = null,
            float rimWidth = 0, bool isFlipped = false)
        {
            var painting = parent.AddChild("Creature").Add<ArtworkImage>(painting => painting.IsRaycastTarget = false);
            return painting.Object.Add<KorvuPicture>(picture =>
            {
                (picture.RimWidth, picture.IsFlipped) = (rimWidth, isFlipped);
                // Without a look, nothing is shown until the caller uses Show on the result, and
                // the pose passed here is ignored. The rim and the flip are set first so that Show
                // finds them.
                if (look is not null)
                    picture.Show(look, pose ?? Pose.Relaxed);
            });
        }
    }
}
