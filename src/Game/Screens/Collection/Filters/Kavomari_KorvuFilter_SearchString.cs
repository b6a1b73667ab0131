/*
 * Turns the text of a search field into a name filter, which an empty text switches off.
 */
using Korvu.Engine.Text;

namespace Korvu.Game.Screens.Collection;

/// <summary>Filters Korvu by their names.</summary>
public sealed class Kavomari_KorvuFilter_SearchString : Kavomari_KorvuFilter
{
    public TextField inputField { get; set; } = null!;

    public void SearchStringUpdated(string searchString) =>
        RaiseOptionChanged(searchString, isSelected: searchString.Length > 0);

    public override void Clear() => inputField.SetTextWithoutEvent("");

    /// <summary>
    /// Clear changes the field silently, so the filter's removal is reported here.
    /// </summary>
    public void ClearAndRefresh()
    {
        Clear();
        SearchStringUpdated("");
    }
}
