/*
 * Tells whether a label's text is still appearing or is complete.
 */
namespace Korvu.Game.UI.Labels;

public enum TextStates
{
    FadingIn = 0,
    AllTextShown = 1,
}
