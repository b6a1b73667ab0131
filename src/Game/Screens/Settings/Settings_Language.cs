namespace Korvu.Game.Screens.Settings;

/// <summary>Marks the part of a page that is about languages.</summary>
public sealed class Settings_Language : Component;
