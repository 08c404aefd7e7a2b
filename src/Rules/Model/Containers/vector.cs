/*
 * Keeps a private List behind a small set of calls, with Clone rebuilding it element by element
 * through Copy. Indexed reads tolerate bad positions, but erase and truncate throw on them. Adding
 * or removing items during a foreach makes the next step throw, as with List.
 */
using System.Collections;

namespace Mochuan.Rules.Model;

#pragma warning disable CS8981 // the name is fixed

/// <summary>The game model's list. Reading outside it gives the default value instead of an error.</summary>
public class vector<T> : CloneObject, IReadOnlyList<T>
{
    readonly List<T> arraylist;

    public vector() => arraylist = [];

    public vector(IEnumerable<T> items) => arraylist = [.. items];

    public int size => arraylist.Count;
    public bool empty => arraylist.Count == 0;
    int IReadOnlyCollection<T>.Count => arraylist.Count;

    public T this[int index] => index >= 0 && index < arraylist.Count ? arraylist[index] : default!;
    /// <summary>
    /// On an empty list the index is -1, so this gives the default value.
    /// </summary>
    public T back => this[arraylist.Count - 1];

    public void push_back(T item) => arraylist.Add(item);
    public void append(IEnumerable<T> items) => arraylist.AddRange(items);
    public void erase(int index) => arraylist.RemoveAt(index);
    public void clear() => arraylist.Clear();

    /// <summary>Removes everything from <paramref name="count"/> elements on.</summary>
    public void truncate(int count) => arraylist.RemoveRange(count, arraylist.Count - count);

    public override vector<T> Clone() => new(arraylist.Select(Copy));

    /// <summary>
    /// Only CloneObject elements are copied deeply; other reference types stay shared between both
    /// lists.
    /// </summary>
    protected static T Copy(T item) => item is CloneObject part ? (T)(object)part.Clone() : item;

    public List<T>.Enumerator GetEnumerator() => arraylist.GetEnumerator();
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => arraylist.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => arraylist.GetEnumerator();
}
