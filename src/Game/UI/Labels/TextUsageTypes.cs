/*
 * Tells a label's Refresh where its text comes from.
 */
namespace Korvu.Game.UI.Labels;

public enum TextUsageTypes
{
    IsUsingLocString = 0,
    WasSetDirectly = 1,
}
