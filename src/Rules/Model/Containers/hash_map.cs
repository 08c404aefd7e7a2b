using System.Collections;

namespace Mochuan.Rules.Model;

/// <summary>
/// The game model's table. A key is written once; writing it again is an error. It is walked in the order in which
/// the keys came, a key added after a removal taking the removed one's place.
/// </summary>
public sealed class hash_map<K, T> : CloneObject, IEnumerable<KeyValuePair<K, T>> where K : notnull
{
    readonly Dictionary<K, T> hashmap = [];

    public int size => hashmap.Count;

    public T this[K key]
    {
        get => hashmap[key];
        set => hashmap.Add(key, value);
    }

    /// <summary>The value, or the default value where the key is absent.</summary>
    public T? find(K key) => hashmap.GetValueOrDefault(key);

    public void erase(K key) => hashmap.Remove(key);
    public void clear() => hashmap.Clear();

    public override hash_map<K, T> Clone()
    {
        var copy = new hash_map<K, T>();
        foreach (var (key, value) in hashmap)
            copy[key] = value is CloneObject part ? (T)(object)part.Clone() : value;
        return copy;
    }

    public Dictionary<K, T>.Enumerator GetEnumerator() => hashmap.GetEnumerator();
    IEnumerator<KeyValuePair<K, T>> IEnumerable<KeyValuePair<K, T>>.GetEnumerator() => hashmap.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => hashmap.GetEnumerator();
}
