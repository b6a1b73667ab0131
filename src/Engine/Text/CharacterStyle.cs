namespace Korvu.Engine.Text;

/// <summary>The style that tags such as <c>&lt;b&gt;</c> give to a character.</summary>
readonly record struct CharacterStyle(Font Font, Color32? Color = null, bool Bold = false, bool Italic = false);
