/*
 * Swaps the normal features of a face for a separate mood mesh, and back. Setting Mood does all
 * the work: it hides or shows the bones of the normal features, then picks the mesh that matches
 * the mood and the current eyes.
 */
using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Creatures.Modelling;
using Korvu.Game.Creatures.Motions;

namespace Korvu.Game.Creatures;

/// <summary>Shows moods on the face of a Korvu.</summary>
public sealed class KorvuFace : Component
{
    public KorvuBuilderController builder = null!;

    public SkinnedMeshRenderer eyesRenderer = null!, moodFaceRenderer = null!;
    public Skeleton skeleton = null!;

    public SceneObject eyes = null!, brows = null!, lips = null!;

    public Mood Mood
    {
        get;
        set
        {
            if (eyesRenderer.Mesh is null)
                value = Mood.None;
            // Setting the same mood again does nothing. To pick up new eyes during a mood, set
            // another mood, such as None, in between.
            if (field == value)
                return;
            field = value;
            var keepsNormalEyes = value is Mood.None or Mood.Shouting or Mood.Effort;
            SetVisible(eyes, keepsNormalEyes);
            SetVisible(brows, value == Mood.None);
            SetVisible(lips, value == Mood.None);
            moodFaceRenderer.Object.SetActive(value != Mood.None);
            if (value == Mood.None)
                return;
            moodFaceRenderer.Mesh = TraitMeshes.GetFaceMesh(value, builder.currentKorvuAssigned?.eyes);
            moodFaceRenderer.Material = eyesRenderer.Material;
            // Binding is needed once only, before the first mood is seen.
            if (moodFaceRenderer.RootBone is null)
                moodFaceRenderer.Bind(skeleton);
        }
    }

    /// <summary>
    /// Shrinking a bone hides just the vertices attached to it, while the rest of the mesh stays
    /// visible.
    /// </summary>
    static void SetVisible(SceneObject bone, bool isVisible) =>
        bone.LocalScale = new(isVisible ? 1 : KorvuMotions.HiddenBoneScale);
}
