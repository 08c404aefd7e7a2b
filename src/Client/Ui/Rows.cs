using Avalonia.Controls;
using Avalonia.Controls.Templates;

namespace Mochuan.Client.Ui;

/// <summary>Fills lists from templates. A virtual list builds only the rows in sight and uses them again while it scrolls.</summary>
public static class Rows
{
    /// <summary>Shows one row for each item: the template at the address, filled by the action.</summary>
    public static void ShowRows<T>(this ItemsControl list, IEnumerable<T> items, string address, Action<Template, T> show)
    {
        list.ItemTemplate = new RowTemplate<T>(address, show);
        list.ItemsSource = items;
    }

    sealed class RowTemplate<T>(string address, Action<Template, T> show) : IRecyclingDataTemplate
    {
        public bool Match(object? data) => data is T;

        public Control Build(object? data) => Build(data, null);

        public Control Build(object? data, Control? existing)
        {
            var row = existing as Template ?? Template.Load(address);
            show(row, (T)data!);
            return row;
        }
    }
}
