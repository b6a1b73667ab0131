/*
 * Draws one entry of the language list as selected or not. Show replaces the cloth with one in the
 * right colour and switches the mark on or off, so callers must call it for the old and the new
 * selection.
 */
namespace Korvu.Game.Screens.Settings;

public sealed partial class PNL_Settings
{
    static readonly Color languageSelectedColour = Palette.Amber, languageUnselectedColour = Color.Parse("#3F7FB8");

    /// <param name="textLabel">A paw print on the selected language.</param>
    sealed record LanguageUIOption(LocLanguages language, ArtworkImage image, SceneObject textLabel)
    {
        public void Show(bool isSelected)
        {
            image.Artwork = new ClothSheet(isSelected ? languageSelectedColour : languageUnselectedColour)
            {
                PennantTipLength = 18, FoldCount = 2, HasSeam = false,
            };
            textLabel.SetActive(isSelected);
        }
    }
}
